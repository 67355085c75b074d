import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {parseDate} from '@/values/dates'
import {date, map, or, list, real, record, text, whole, type Read, type Reader} from '@/values/records'
import {isIn, type HistoryMonth} from './months'
import {couponLines, pointsLines, saleFields, saleLines, type PurchaseReceipt} from './receipt/purchaseReceipt'

const historyPurchase = record({
  ...saleFields,
  DescuentoTotal: real,
  MontoTotal: real,
  Cantidad: real,
  HuellaCarbono: real,
  kgHuellaCarbono: real,
  kgHuellaCarbonoGenerada: real,
  detalle: saleLines,
  cupones: couponLines,
  puntos: pointsLines,
  puntosOrvel: pointsLines,
  evaluacion: or(record({nota: or(real, 0)}), {nota: 0}),
  TbkIdAutorizacion: or(text, ''),
  OrderForpag: or(real, null),
})

const pointsMovement = record({
  codigoEmpresa_codigoTx: text,
  codigoEmpresa: text,
  tituloMovimiento: text,
  subtituloMovimiento: or(text, ''),
  iconoMovimiento: or(text, ''),
  tituloDetalle: or(text, ''),
  subtituloDetalle: or(text, ''),
  montoTotal: whole,
  fechaTxDatetime: date,
})

const spendingSummary = record({
  rubro: text,
  nombre: text,
  nombreSumatoria1: text,
  variableSumatoria1: text,
  valorSumatoria1: real,
  nombreSumatoria2: text,
  variableSumatoria2: text,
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
  const times = entries.map(entry => parseDate(String(entry[timeKey])))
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
