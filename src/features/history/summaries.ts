import type {SummaryCard} from '@/design/purchases/SummaryCard'
import {pesos, withThousandsDots} from '@/values/thousands'
import type {HistoryPurchase, SpendingSummary} from './historyApi'

/** What a card says of a month; the back end names the amounts that it adds up. */
export function sumUp(summary: SpendingSummary, purchases: HistoryPurchase[]): SummaryCard {
  const {rubro, nombre, nombreSumatoria1, variableSumatoria1, nombreSumatoria2, variableSumatoria2} = summary
  const card = {title: nombre, logo: `lib/assets/${rubro.toLowerCase()}.png`}
  if (rubro === 'PUNTOSORVEL') {
    const figure = `${withThousandsDots(summary.valorSumatoria1)}Pts`
    return {...card, first: {figure, label: nombreSumatoria1}}
  }
  const isGeneral = rubro === 'GENERAL'
  const counted = isGeneral ? purchases : purchases.filter(({codigoEmpresa}) => codigoEmpresa === rubro)
  const isCount = isGeneral || variableSumatoria2 === 'Contar'
  const second = isCount ? counted.length : total(counted, variableSumatoria2)
  return {
    ...card,
    first: {figure: pesos(total(counted, variableSumatoria1)), label: nombreSumatoria1},
    second: {
      figure: withThousandsDots(second),
      unit: rubro === 'ORVELCOMBUSTIBLE' ? ' lts' : undefined,
      label: nombreSumatoria2,
    },
  }
}

/** Of what is no number nothing is counted. */
function total(purchases: HistoryPurchase[], key: string) {
  return purchases.reduce((sum, purchase) => {
    const amount = (purchase as Record<string, unknown>)[key]
    return typeof amount === 'number' ? sum + amount : sum
  }, 0)
}
