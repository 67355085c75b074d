import {readLiveFrame} from '@/network/LiveSession'
import {list, or, real, record, text, whole, type Read, type Reader} from '@/values/records'

/* What a pump tells, with the keys of the back end. */

const availableProduct = record({
  unidad: text,
  codigoProducto: text,
  descripcionProducto: text,
  precio: real,
})

const numberOrText: Reader<string> = (value, at) => (typeof value === 'number' ? String(value) : text(value, at))

export const readPumpStatus = record({
  fechaTrx: text,
  idCliente: text,
  idSurtidor: whole,
  idProducto: whole,
  descripcionProducto: text,
  /** "CARGANDO" and "VENTA_PENDIENTE_DE_PAGO" matter here. */
  idEstado: text,
  textoEstado: text,
  idTransaccion: numberOrText,
  monto: real,
  precio: real,
  /** Litres. */
  volumen: or(numberOrText, '0'),
  idEstacion: whole,
  tipoOrigen: text,
  codigoEmpresa: text,
  productosDisponibles: list(availableProduct),
  /** "SITES" has no shop that belongs to the app. */
  tipoEstacion: or(text, 'SITES'),
  /** What is not loaded comes back. */
  esAjustable: (value): boolean => value === 1,
})

export type PumpStatus = Read<typeof readPumpStatus>
export type AvailableProduct = Read<typeof availableProduct>

const readCouponState = record({
  /** 1 there is none, 2 it may be caught, 3 it has been. */
  caso: whole,
  imagen_url: text,
  /** 1 leads to a shop after the payment. */
  tipo_venta: whole,
  modal: or(record({cod_tienda: or(text, ''), modal_pago_texto: text}), undefined),
})

/** The gift that comes with a load. */
export type PumpCouponState = Read<typeof readCouponState>

/** The answer to an enrolment, or a later frame, which has no code. */
export function readPumpFrame(frame: unknown) {
  const {refusal, data} = readLiveFrame(frame)
  if (refusal !== undefined) return {refusal}
  return {
    status: readPumpStatus(data.estadoSurtidor),
    coupon: or(readCouponState, undefined)(data.estadoCupon),
  }
}
