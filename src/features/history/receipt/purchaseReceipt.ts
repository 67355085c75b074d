import {date, list, or, real, record, text, whole, type Read} from '@/values/records'

/* A purchase as its receipt shows it, with the keys of the back end. */

const saleLine = record({
  CodigoProd: text,
  DescriProd: text,
  CodigoGruProd: text,
  DescriGruProd: text,
  Unidad: text,
  Cantidad: real,
  Precio: real,
  Monto: real,
})

const couponLine = record({cuponId: or(text, ''), ValorCupon: real, GlosaCupones: text})

const pointsLine = record({
  CodigoTipoFidelidad: or(whole, 0),
  DescripcionTipoFidelidad: text,
  ValorFidelidad: text,
  GlosaPuntos: text,
  ValorPuntos: or(real, 0),
  UniPuntos: text,
})

/** What came back to the person of a sale that was paid before it was measured. */
const change = record({
  Tipo: whole,
  PagoInicial: or(whole, 0),
  MontoAjuste: or(whole, 0),
  Titulo: or(text, ''),
  Texto: or(text, ''),
  VueltoCodigo: or(text, ''),
  VueltoId: or(text, ''),
})
const noChange = change({Tipo: 0})

/** What the history and a receipt's own answer write alike. */
export const saleFields = {
  codigoTx: text,
  codigoEmpresa: text,
  tipoOrigen: text,
  FechaTrx: date,
  LugarTrx: text,
  TotalPago: real,
  Propina: or(real, 0),
  Vuelto: or(real, 0),
  DataVuelto: or(change, noChange),
  TbkTipoTarjeta: text,
  TbkDescripcionTipoTarjeta: text,
  TbkDigitosTarjeta: text,
  TbkCodAutorizacion: text,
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
  TbkIdAutorizacion: text,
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
