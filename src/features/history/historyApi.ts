import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {
  date,
  looseList as list,
  looseMap as map,
  or,
  orUnreadable,
  real,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
  type Reader,
} from '@/values/records'
import {isIn, type HistoryMonth} from './months'
import {couponLines, pointsLines, saleFields, saleLines, type PurchaseReceipt} from './receipt/purchaseReceipt'

const historyPurchase = record({
  ...saleFields,
  DescuentoTotal: or(real, 0),
  MontoTotal: or(real, 0),
  Cantidad: or(real, 0),
  HuellaCarbono: or(real, 0),
  kgHuellaCarbono: or(real, 0),
  kgHuellaCarbonoGenerada: or(real, 0),
  detalle: saleLines,
  cupones: couponLines,
  puntos: pointsLines,
  puntosOrvel: pointsLines,
  evaluacion: or(record({nota: or(real, 0)}), {nota: 0}),
  TbkIdAutorizacion: words,
  OrderForpag: or(real, null),
})

const pointsMovement = record({
  codigoEmpresa_codigoTx: text,
  codigoEmpresa: text,
  tituloMovimiento: words,
  subtituloMovimiento: words,
  iconoMovimiento: words,
  tituloDetalle: words,
  subtituloDetalle: words,
  montoTotal: whole,
  fechaTxDatetime: date,
})

const spendingSummary = record({
  rubro: text,
  nombre: words,
  nombreSumatoria1: words,
  variableSumatoria1: words,
  valorSumatoria1: or(real, 0),
  nombreSumatoria2: words,
  variableSumatoria2: words,
})

const transactionHistory = record({
  transacciones: list(map),
  transaccionesCuentaCorriente: list(map),
  tarjetas: list(spendingSummary),
})

export type HistoryPurchase = Read<typeof historyPurchase>
export type PointsMovement = Read<typeof pointsMovement>
export type SpendingSummary = Read<typeof spendingSummary>
export type TransactionHistory = {
  purchases: InMonth<HistoryPurchase>
  movements: InMonth<PointsMovement>
  summaries: SpendingSummary[]
}

/** Read when somebody looks at their month: a person of many years has thousands of them. */
type InMonth<Entry> = (month: HistoryMonth) => Entry[]

/** One that can't be read is left out, and spoils none of the others. */
function byMonth<Entry>(entries: Record<string, unknown>[], timeKey: string, read: Reader<Entry>): InMonth<Entry> {
  const times = entries.map(entry => orUnreadable(date, undefined)(entry[timeKey]))
  const known = new Map<string, Entry[]>()
  return month => {
    const name = `${month.year}-${month.month}`
    const those = known.get(name) ?? list(read)(entries.filter((_, at) => times[at] && isIn(month, times[at])))
    known.set(name, those)
    return those
  }
}

export const fetchHistory = async () => resultOf(await askPath(paths.transactions, {}, readHistory))

function readHistory(data: unknown): TransactionHistory {
  const {transacciones, transaccionesCuentaCorriente, tarjetas} = transactionHistory(data)
  return {
    purchases: byMonth(transacciones, 'FechaTrx', historyPurchase),
    movements: byMonth(transaccionesCuentaCorriente, 'fechaTxDatetime', readMovement),
    summaries: tarjetas,
  }
}

const readMovement: Reader<PointsMovement> = (value, at) => {
  const movement = pointsMovement(value, at)
  return movement.codigoEmpresa === 'NIMBOORVEL' ? {...movement, tituloMovimiento: 'Nimbo Express'} : movement
}

/** The history knows everything that the receipt shows. */
export function toPurchaseReceipt(purchase: HistoryPurchase): PurchaseReceipt {
  const {detalle, cupones, puntos, puntosOrvel, evaluacion, Cantidad: _, ...sale} = purchase
  return {
    ...sale,
    DescuentoTotal: Math.trunc(sale.DescuentoTotal),
    MontoTotal: Math.trunc(sale.MontoTotal),
    TotalPago: Math.trunc(sale.TotalPago),
    DetalleVenta: detalle,
    Cupones: cupones,
    Puntos: puntos,
    PuntosOrvel: puntosOrvel,
    Evaluacion: evaluacion.nota,
  }
}
