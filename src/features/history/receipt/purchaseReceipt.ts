import {
  amount,
  date,
  list,
  nonEmptyText,
  optional,
  or,
  orUnreadable,
  real,
  record,
  strictList,
  text,
  textOrEmpty,
  whole,
  type Read,
} from '@/values/records'
import {sumOf} from '@/values/sumOf'
import {pesos} from '@/values/thousands'

/* A purchase as its receipt shows it, with the keys of the back end. */

const saleLine = record({
  DescriProd: textOrEmpty,
  Unidad: textOrEmpty,
  Cantidad: optional(real),
  Precio: optional(amount),
  Monto: optional(amount),
})

const couponLine = record({cuponId: optional(text), ValorCupon: optional(amount), GlosaCupones: textOrEmpty})

const pointsLine = record({ValorPuntos: optional(amount)})

/** The money that goes back to the user who has paid in advance for more fuel than they took. */
const change = record({
  /** 1: collected at the station. 2: returned to the payment method. */
  Tipo: optional(whole),
  PagoInicial: optional(whole),
  MontoAjuste: optional(whole),
  Titulo: textOrEmpty,
  Texto: textOrEmpty,
  VueltoCodigo: optional(text),
  VueltoId: optional(text),
})
const noChange = change({Tipo: 0})

/** The fields that the history and the response with one receipt have in common. */
export const saleFields = {
  codigoTx: text,
  codigoEmpresa: nonEmptyText,
  tipoOrigen: optional(text),
  FechaTrx: date,
  LugarTrx: textOrEmpty,
  DescuentoTotal: optional(amount),
  MontoTotal: optional(amount),
  TotalPago: optional(amount),
  /** Missing when the user gave no tip. */
  Propina: or(optional(amount), 0),
  Vuelto: optional(amount),
  DataVuelto: or(change, noChange),
  /** Missing when the user compensated nothing. */
  HuellaCarbono: or(optional(amount), 0),
  kgHuellaCarbono: optional(real),
  kgHuellaCarbonoGenerada: optional(real),
  TbkDescripcionTipoTarjeta: textOrEmpty,
  TbkDigitosTarjeta: textOrEmpty,
  TbkCodAutorizacion: optional(text),
  TbkIdAutorizacion: optional(text),
  OrderForpag: optional(text),
}

export const saleLines = orUnreadable(list(saleLine), [])
export const couponLines = orUnreadable(list(couponLine), [])
export const pointsLines = strictList(pointsLine)

export const purchaseReceipt = record({
  ...saleFields,
  DetalleVenta: saleLines,
  Cupones: couponLines,
  Puntos: or(optional(pointsLines), []),
  PuntosOrvel: or(optional(pointsLines), []),
  /** The grade that the user gave; 0 when there is none yet. */
  Evaluacion: or(real, 0),
})

export type PurchaseReceipt = Read<typeof purchaseReceipt>
export type ReceiptSaleLine = Read<typeof saleLine>
export type ReceiptCouponLine = Read<typeof couponLine>
export type ReceiptPointsLine = Read<typeof pointsLine>

/** Returns whether the user collects the change at the station, with a code. */
export const isChangeCollected = ({DataVuelto}: PurchaseReceipt) => DataVuelto.Tipo === 1
/** Returns whether the change goes back to the payment method by itself. */
export const isChangeReturned = ({DataVuelto}: PurchaseReceipt) => DataVuelto.Tipo === 2

/** Describes the change in a message about the payment. */
export function changeInWords(receipt: PurchaseReceipt): string | undefined {
  const {DataVuelto, Vuelto} = receipt
  if (isChangeReturned(receipt) && DataVuelto.MontoAjuste) return `Te devolvimos ${pesos(DataVuelto.MontoAjuste)}`
  if (isChangeCollected(receipt) && Vuelto) return `Tienes un vuelto de ${pesos(Vuelto)} por cobrar`
  return undefined
}

export const isFuelSale = ({codigoEmpresa}: {codigoEmpresa: string}) => codigoEmpresa === 'ORVELCOMBUSTIBLE'

type Origin = Pick<PurchaseReceipt, 'tipoOrigen'>
export const isSelfService = ({tipoOrigen}: Origin) => tipoOrigen === 'COMBUSTIBLE_AUTOSERVICIO'
export const isIslandSale = ({tipoOrigen}: Origin) => tipoOrigen === 'COMBUSTIBLE_VENTAISLA'

/** Returns `undefined` when the points of a line are unknown. */
export function pointsIn(lines: ReceiptPointsLine[]): number | undefined {
  const points = sumOf(lines.map(({ValorPuntos}) => ValorPuntos))
  return points && Math.trunc(points)
}
