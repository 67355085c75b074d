import {date, looseList as list, or, real, looseRecord as record, text, whole, words, type Read} from '@/values/records'

/* A purchase as its receipt shows it, with the keys of the back end. */

const saleLine = record({
  CodigoProd: words,
  DescriProd: words,
  CodigoGruProd: words,
  DescriGruProd: words,
  Unidad: words,
  Cantidad: or(real, 0),
  Precio: or(real, 0),
  Monto: real,
})

const couponLine = record({cuponId: words, ValorCupon: or(real, 0), GlosaCupones: words})

const pointsLine = record({
  CodigoTipoFidelidad: or(whole, 0),
  DescripcionTipoFidelidad: words,
  ValorFidelidad: words,
  ValorPuntos: or(real, 0),
})

/** What came back to the person of a sale that was paid before it was measured. */
const change = record({
  Tipo: or(whole, 0),
  PagoInicial: or(whole, 0),
  MontoAjuste: or(whole, 0),
  Titulo: words,
  Texto: words,
  VueltoCodigo: words,
  VueltoId: words,
})
const noChange = change({Tipo: 0})

/** What the history and a receipt's own answer write alike. */
export const saleFields = {
  codigoTx: text,
  codigoEmpresa: text,
  tipoOrigen: words,
  FechaTrx: date,
  LugarTrx: words,
  TotalPago: real,
  Propina: or(real, 0),
  Vuelto: or(real, 0),
  DataVuelto: or(change, noChange),
  TbkDescripcionTipoTarjeta: words,
  TbkDigitosTarjeta: words,
  TbkCodAutorizacion: words,
}

export const saleLines = list(saleLine)
export const couponLines = list(couponLine)
export const pointsLines = list(pointsLine)

export const purchaseReceipt = record({
  ...saleFields,
  DescuentoTotal: or(real, 0),
  MontoTotal: or(real, 0),
  HuellaCarbono: or(real, 0),
  kgHuellaCarbono: or(real, 0),
  kgHuellaCarbonoGenerada: or(real, 0),
  DetalleVenta: saleLines,
  Cupones: couponLines,
  Puntos: pointsLines,
  PuntosOrvel: pointsLines,
  /** The grade that the person gave; 0 when there is none yet. */
  Evaluacion: or(real, 0),
  TbkIdAutorizacion: words,
  OrderForpag: or(real, null),
})

export type PurchaseReceipt = Read<typeof purchaseReceipt>
export type ReceiptSaleLine = Read<typeof saleLine>
export type ReceiptCouponLine = Read<typeof couponLine>
export type ReceiptPointsLine = Read<typeof pointsLine>

export const isFuelSale = ({codigoEmpresa}: {codigoEmpresa: string}) => codigoEmpresa === 'ORVELCOMBUSTIBLE'

export const isSelfService = ({tipoOrigen}: {tipoOrigen: string}) => tipoOrigen === 'COMBUSTIBLE_AUTOSERVICIO'
export const isIslandSale = ({tipoOrigen}: {tipoOrigen: string}) => tipoOrigen === 'COMBUSTIBLE_VENTAISLA'

export const pointsIn = (lines: ReceiptPointsLine[]) =>
  Math.trunc(lines.reduce((sum, {ValorPuntos}) => sum + ValorPuntos, 0))
