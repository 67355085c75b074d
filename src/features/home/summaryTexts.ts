/*
 * Turns the user's loyalty cards into the figures and labels of the summary cards. Known entries
 * go through `cardOf`; a user without purchases gets placeholders with zeros.
 */
import type {SummaryCard} from '@/design/purchases/SummaryCard'
import {unknownList, type LoyaltyCard} from '@/session/userData'
import {rendered} from '@/values/records'
import {pesos, withThousandsDots} from '@/values/thousands'
import {capitaliseWords} from '@/values/words'

export function summaryCards(entries: LoyaltyCard[], month: string): SummaryCard[] {
  if (entries.length) return entries.map(entry => cardOf(entry, month))
  // Compared by identity: `unknownList` is the one array that stands for data not known, and it
  // gives no cards. A different empty array means no purchases and gives the placeholders.
  if (entries === unknownList) return []
  return placeholders.map(([name, logo]) => ({
    title: `${name} ${capitaliseWords(month)}`,
    logo: `lib/assets/${logo}.png`,
    first: {figure: '$0', label: 'Gastado'},
    second: {figure: '0', label: 'Cantidad'},
  }))
}

/** Shown to users without purchases. */
const placeholders = [
  ['General', 'general'],
  ['Combustible', 'orvelcombustible'],
  ['Tindra', 'tindra'],
  ['Ambrel', 'ambrel'],
]

function cardOf({nombre, nombre1, cant1, nombre2, cant2, rubro}: LoyaltyCard, month: string): SummaryCard {
  // The category names the picture: "ORVELCOMBUSTIBLE" leads to `lib/assets/orvelcombustible.png`,
  // so a new category needs a matching asset.
  const logo = `lib/assets/${rubro.toLowerCase()}.png`
  // The points card has a single figure and no month in its title.
  if (rubro === 'PUNTOSORVEL') return {title: nombre, logo, first: {figure: String(cant1), label: nombre1}}
  return {
    title: `${rendered(nombre)} ${month}`,
    logo,
    first: {figure: pesos(cant1), label: nombre1},
    second:
      rubro === 'ORVELCOMBUSTIBLE'
        ? {figure: withThousandsDots(cant2), unit: ' lts', label: nombre2}
        : {figure: String(cant2), label: nombre2},
  }
}
