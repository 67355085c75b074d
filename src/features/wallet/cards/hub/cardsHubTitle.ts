import {meaningOf, type CardState} from '../cardStates'

const isChoice = (state: CardState) => state !== 'ACTIVANDO' && meaningOf(state).stage !== 'closed'

/** What there is to do, by the states of the two cards that there may be. */
export function cardsHubTitle(digital?: CardState, physical?: CardState): string {
  const states = new Set([digital, physical].filter(state => state !== undefined))
  return states.size === 2 || [...states].some(isChoice) ? 'Selecciona una tarjeta' : 'Activa tus tarjetas'
}
