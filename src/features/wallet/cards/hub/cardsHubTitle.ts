import {meaningOf, type CardState} from '../cardStates'

const isChoice = (state: CardState) => state !== 'ACTIVANDO' && meaningOf(state).stage !== 'closed'

/** Returns the hub's title for the states of the user's cards. */
export function cardsHubTitle(digital?: CardState, physical?: CardState): string {
  const states = new Set([digital, physical].filter(state => state !== undefined))
  return states.size === 2 || [...states].some(isChoice) ? 'Selecciona una tarjeta' : 'Activa tus tarjetas'
}
