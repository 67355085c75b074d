/*
 * Fetches the transaction history in one request and turns it into lookups by month for purchases
 * and points movements, plus the spending summaries. The outer record is checked at once, while
 * the entries of both lists pass as raw values to `byMonth` together with the reader for one
 * entry. A purchase already carries its sale lines, coupons and points, which `toPurchaseReceipt`
 * only renames and rounds to get a receipt.
 */
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {
  amount,
  anything,
  date,
  displayText,
  list,
  optional,
  or,
  orUnreadable,
  real,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
  type Reader,
} from '@/values/records'
import {byMonth, type ByMonth} from './months'
import {couponLines, pointsLines, saleFields, saleLines, type PurchaseReceipt} from './receipt/purchaseReceipt'

const historyPurchase = record({
  ...saleFields,
  Cantidad: optional(real),
  detalle: saleLines,
  cupones: couponLines,
  puntos: optional(pointsLines),
  puntosOrvel: optional(pointsLines),
  /** `nota` is 0 for a purchase without a rating. */
  evaluacion: or(record({nota: or(real, 0)}), {nota: 0}),
})

const pointsMovement = record({
  codigoEmpresa_codigoTx: text,
  codigoEmpresa: text,
  tituloMovimiento: textOrEmpty,
  subtituloMovimiento: textOrEmpty,
  /** The code of a company, or the kind of points. Missing for some movements. */
  iconoMovimiento: optional(text),
  tituloDetalle: textOrEmpty,
  subtituloDetalle: textOrEmpty,
  montoTotal: optional(whole),
  fechaTxDatetime: date,
})

const spendingSummary = record({
  rubro: text,
  nombre: textOrEmpty,
  nombreSumatoria1: textOrEmpty,
  variableSumatoria1: optional(text),
  valorSumatoria1: optional(amount),
  nombreSumatoria2: textOrEmpty,
  variableSumatoria2: optional(text),
})

const transactionHistory = record({
  transacciones: list(anything),
  transaccionesCuentaCorriente: optional(list(anything)),
  tarjetas: orUnreadable(list(spendingSummary), []),
})

export type HistoryPurchase = Read<typeof historyPurchase>
export type PointsMovement = Read<typeof pointsMovement>
export type SpendingSummary = Read<typeof spendingSummary>
export type TransactionHistory = {
  purchases: ByMonth<HistoryPurchase>
  movements: ByMonth<PointsMovement>
  summaries: SpendingSummary[]
}

export const fetchHistory = async () => resultOf(await askPath(paths.transactions, {}, readHistory))

function readHistory(data: unknown): TransactionHistory {
  // A missing `transaccionesCuentaCorriente` reaches `byMonth` as undefined: each month then has
  // no entries and `isComplete` is false. An empty list also gives no entries, but with
  // `isComplete` true.
  const {transacciones, transaccionesCuentaCorriente, tarjetas} = transactionHistory(data)
  return {
    purchases: byMonth(transacciones, 'FechaTrx', historyPurchase),
    movements: byMonth(transaccionesCuentaCorriente, 'fechaTxDatetime', readMovement),
    summaries: tarjetas,
  }
}

/**
 * Changes only the title, and only for this one company code. `codigoEmpresa` itself stays as it
 * was read.
 */
const readMovement: Reader<PointsMovement> = (value, at) => {
  const movement = pointsMovement(value, at)
  const isNimbo = movement.codigoEmpresa === 'NIMBOORVEL'
  return isNimbo ? {...movement, tituloMovimiento: displayText('Nimbo Express')} : movement
}

/**
 * Drops the decimals towards zero: 1999.9 becomes 1999. The `&&` passes undefined and 0 through,
 * so that a missing amount doesn't become NaN.
 */
const cut = (value: number | undefined) => value && Math.trunc(value)

/** Returns the receipt of a purchase without another request. */
export function toPurchaseReceipt(purchase: HistoryPurchase): PurchaseReceipt {
  // `Cantidad` is named here only to keep it out of `sale`, and so out of the receipt.
  const {detalle, cupones, puntos, puntosOrvel, evaluacion, Cantidad: _, ...sale} = purchase
  return {
    ...sale,
    DescuentoTotal: cut(sale.DescuentoTotal),
    MontoTotal: cut(sale.MontoTotal),
    TotalPago: cut(sale.TotalPago),
    DetalleVenta: detalle,
    Cupones: cupones,
    Puntos: puntos,
    PuntosOrvel: puntosOrvel,
    Evaluacion: evaluacion.nota,
  }
}
