/*
 * Builds two example cards: one with a nightly top-up and a history longer than a page, and one
 * with two single top-ups. Times count back from `now`, and both histories are newest first, as
 * the paging requires.
 */
import {day} from '../server/dates'
import type {TopUp, TransitCard} from './cards'

const hour = 3600_000

export function cardsOfAna(now: number): TransitCard[] {
  // Nights 3, 10, 17 and 24 charge 3480 pesos, twice the usual 1740, as after a night without a
  // charge.
  const byNight = (nightsAgo: number): TopUp => ({
    id: `zez-noche-${nightsAgo}`,
    at: now - nightsAgo * day,
    pesos: nightsAgo % 7 === 3 ? 3480 : 1740,
    kind: 'ALT',
    method: 'ONECLICK',
    digits: '6623',
  })
  const atOnce = (id: number, pesos: number, at: number): TopUp => ({
    id: `zez-carga-${id}`,
    at,
    pesos,
    kind: 'RA',
    method: 'BILLETERA',
    digits: '1111',
  })
  return [
    {
      number: '40231187',
      alias: 'MiZez',
      balance: 5000,
      topUps: Array.from({length: 24}, (_, night) => byNight(night + 1)),
      automatic: {pesos: 5000, formId: 'tarjeta-ana-1'},
    },
    {
      number: '51900342',
      alias: 'Mama',
      balance: 1200,
      topUps: [atOnce(2, 5000, now - 5 * hour), atOnce(1, 2000, now - 12 * day)],
    },
  ]
}
