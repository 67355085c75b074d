/*
 * Sends a tap on a card to the `brio` funnel, named by its component.
 */
import {tagFunnel} from '../../../platform/analytics'

export const logBrioCardClick = (component: string) =>
  tagFunnel('card_clic', 'brio', {id: 26, componenteUi_nombre: component})
