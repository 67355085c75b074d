import {readLiveFrame} from '@/network/LiveSession'
import {
  amount,
  looseList as list,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
} from '@/values/records'

/* What a pump tells, with the keys of the back end. */

const availableProduct = record({
  unidad: words,
  codigoProducto: text,
  descripcionProducto: words,
  precio: amount,
})

export const readPumpStatus = record({
  fechaTrx: words,
  idCliente: words,
  idSurtidor: whole,
  idProducto: whole,
  descripcionProducto: words,
  /** "CARGANDO" and "VENTA_PENDIENTE_DE_PAGO" matter here. */
  idEstado: text,
  idTransaccion: text,
  monto: amount,
  precio: amount,
  /** Litres. */
  volumen: or(text, '0'),
  idEstacion: whole,
  tipoOrigen: text,
  codigoEmpresa: text,
  productosDisponibles: list(availableProduct),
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
  imagen_url: words,
  /** 1 leads to a shop after the payment. */
  tipo_venta: whole,
  modal: or(record({cod_tienda: words, modal_pago_texto: words}), undefined),
})

/** The gift that comes with a load. */
export type PumpCouponState = Read<typeof readCouponState>

/** The answer to an enrolment, or a later frame, which has no code. */
export function readPumpFrame(frame: unknown) {
  const {refusal, data} = readLiveFrame(frame)
  if (refusal !== undefined) return {refusal}
  return {
    status: readPumpStatus(data.estadoSurtidor),
    coupon: orUnreadable(readCouponState, undefined)(data.estadoCupon),
  }
}
