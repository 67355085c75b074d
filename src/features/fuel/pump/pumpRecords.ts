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

/* What a pump tells, with the keys of the back end. */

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
  /** "CARGANDO" and "VENTA_PENDIENTE_DE_PAGO" matter here. */
  idEstado: text,
  idTransaccion: text,
  monto: amount,
  precio: amount,
  /** Litres. */
  volumen: optional(real),
  idEstacion: whole,
  tipoOrigen: text,
  /** Only pumps at which the customer serves themselves have them. */
  productosDisponibles: orUnreadable(list(availableProduct), []),
  /** "SITES" has no shop that belongs to the app. */
  tipoEstacion: or(text, 'SITES'),
  /** What is not loaded comes back. */
  esAjustable: (value): boolean => String(value) === '1',
})

export type PumpStatus = Read<typeof readPumpStatus>
export type AvailableProduct = Read<typeof availableProduct>

const readCouponState = record({
  /** 1 there is none, 2 it may be caught, 3 it has been. */
  caso: whole,
  imagen_url: textOrEmpty,
  /** 1 leads to a shop after the payment. */
  tipo_venta: optional(whole),
  modal: optional(record({modal_pago_texto: textOrEmpty})),
})

/** The gift that comes with a load. */
export type PumpCouponState = Read<typeof readCouponState>

/** The answer to an enrolment, or a later frame, which has no code. */
export function readPumpFrame(frame: unknown) {
  const {refusal, data} = readLiveFrame(frame)
  if (refusal !== undefined) return {refusal}
  return {
    status: readPumpStatus(data.estadoSurtidor),
    coupon: optional(readCouponState)(data.estadoCupon),
  }
}
