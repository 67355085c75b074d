import {readLiveFrame} from '@/network/LiveSession'
import {
  amount,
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
} from '@/values/records'

/* The messages of a pump, with the keys of the back end. */

export const fillsTank = 'CARGANDO'
export const waitsForPayment = 'VENTA_PENDIENTE_DE_PAGO'

const availableProduct = record({
  unidad: optional(text),
  codigoProducto: text,
  descripcionProducto: text,
  precio: amount,
})

export const readPumpStatus = record({
  fechaTrx: optional(text),
  idCliente: optional(text),
  idSurtidor: whole,
  idProducto: whole,
  descripcionProducto: optional(text),
  idEstado: text,
  idTransaccion: text,
  monto: amount,
  precio: amount,
  /** Litres. */
  volumen: optional(real),
  idEstacion: whole,
  tipoOrigen: text,
  /** Only self-service pumps have them. */
  productosDisponibles: orUnreadable(list(availableProduct), []),
  /** "SITES" means a station without a shop of the app. */
  tipoEstacion: or(text, 'SITES'),
  /** Money for fuel that was not taken is refunded. */
  esAjustable: (value): boolean => String(value) === '1',
})

export type PumpStatus = Read<typeof readPumpStatus>
export type AvailableProduct = Read<typeof availableProduct>

const readCouponState = record({
  /** 1: no coupon, 2: available, 3: already taken. */
  caso: whole,
  imagen_url: textOrEmpty,
  /** 1: the app offers to use it in a shop after the payment. */
  tipo_venta: optional(whole),
  modal: optional(record({modal_pago_texto: textOrEmpty})),
})

/** The gift coupon of a refuelling. */
export type PumpCouponState = Read<typeof readCouponState>

/** Reads the response to an enrolment, or a later frame, which has no status code. */
export function readPumpFrame(frame: unknown) {
  const {refusal, data} = readLiveFrame(frame)
  if (refusal !== undefined) return {refusal}
  return {
    status: readPumpStatus(data.estadoSurtidor),
    coupon: optional(readCouponState)(data.estadoCupon),
  }
}
