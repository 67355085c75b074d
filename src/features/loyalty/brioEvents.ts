import {AmplitudService, FBAppEvents, firebaseGenericTag, tagFunnel} from '@/platform/analytics'

const control =
  (event: string, id: number) =>
  (component: string, funnel = 'brio') =>
    tagFunnel(event, funnel, {id, componenteUi_nombre: component})

export const logBrioCardClick = control('card_clic', 26)
export const logBrioCheckboxClick = control('checkbox_clic', 27)
export const logBrioButtonClick = control('boton_clic', 28)

/** Reports an event to both services that count conversions. */
export function tagBoth(name: string, parameters = {}) {
  firebaseGenericTag(name, parameters)
  FBAppEvents.tagEvent(name, parameters)
}

/** Reports that a screen with the support chat was opened. */
export const trackBotOpening = (Origen: string) => AmplitudService.logEvent('aperturaBot', {Origen})
