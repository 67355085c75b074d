const useless = ['ACTIVANDO', 'CERRADA', 'CERRADA_DURO']

/** What there is to do, by the states of the two cards that there may be. */
export function cardsHubTitle(digital?: string, physical?: string): string {
  const states = new Set([digital, physical].filter(state => state !== undefined))
  const hasChoice = states.size === 2 || [...states].some(state => !useless.includes(state))
  return hasChoice ? 'Selecciona una tarjeta' : 'Activa tus tarjetas'
}
