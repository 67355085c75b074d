/*
 * Turns a month of purchases into the figures of a summary card. `sumUp` selects the purchases
 * that belong to the card, and `total` adds up the field that the summary names. The points card
 * ignores the purchases and shows the sum that came with the summary.
 */
import type {SummaryCard} from '@/design/purchases/SummaryCard'
import {sumOf} from '@/values/sumOf'
import {pesosOrDash, withThousandsDots} from '@/values/thousands'
import type {HistoryPurchase, SpendingSummary} from './historyApi'
import type {MonthEntries} from './months'

/** Returns the figures of a summary card for one month. The card names the fields of the purchases to add up. */
export function sumUp(summary: SpendingSummary, {entries, isComplete}: MonthEntries<HistoryPurchase>): SummaryCard {
  const {rubro, nombre, nombreSumatoria1, variableSumatoria1, nombreSumatoria2, variableSumatoria2} = summary
  const card = {title: nombre, logo: `lib/assets/${rubro.toLowerCase()}.png`}
  if (rubro === 'PUNTOSORVEL') {
    const points = summary.valorSumatoria1
    const figure = points === undefined ? '—' : `${withThousandsDots(points)}Pts`
    return {...card, first: {figure, label: nombreSumatoria1}}
  }
  const isGeneral = rubro === 'GENERAL'
  // Outside the general card, `rubro` doubles as the company code to match.
  const counted = isGeneral ? entries : entries.filter(({codigoEmpresa}) => codigoEmpresa === rubro)
  const isCount = isGeneral || variableSumatoria2 === 'Contar'
  // While entries are still missing, a sum would be too low, so both figures are withheld.
  const first = isComplete ? total(counted, variableSumatoria1) : undefined
  const count = isCount ? counted.length : total(counted, variableSumatoria2)
  const second = isComplete ? count : undefined
  return {
    ...card,
    first: {figure: pesosOrDash(first), label: nombreSumatoria1},
    second: {
      figure: second === undefined ? '—' : withThousandsDots(second),
      unit: rubro === 'ORVELCOMBUSTIBLE' && second !== undefined ? ' lts' : undefined,
      label: nombreSumatoria2,
    },
  }
}

/**
 * The field name arrives as data, hence the cast. One purchase without that field makes the whole
 * sum `undefined`.
 */
const total = (purchases: HistoryPurchase[], key: string | undefined) =>
  key ? sumOf(purchases.map(purchase => (purchase as Record<string, unknown>)[key])) : undefined
