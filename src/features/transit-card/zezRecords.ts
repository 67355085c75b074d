import {flag, map, or, list, record, text, whole, type Read} from '@/values/records'

/* What the back end tells of transit cards. Amounts are pesos, moments seconds since 1970. */

const topUp = record({
  transaccionId: text,
  estado: text,
  montoRecarga: whole,
  transaccionFechaUtc: whole,
  tipoRecarga: text,
  tipoFormaPago: text,
  tipoTarjetaCredito: text,
  ultimos4Digitos: text,
})

const card = record({
  tarjetaId: text,
  alias: or(text, ''),
  /** The latest ones, newest first. */
  cargas: list(topUp),
  isALT: or(flag, false),
  montoALT: or(whole, 0),
  idFormaPago: or(text, ''),
})

const promotion = record({
  promocionActiva: flag,
  tipoRecargaPromocion: text,
  primeraRecarga: flag,
  nVecesPopUp: whole,
  fechaInicioPromocion: whole,
  fechaFinalPromocion: whole,
  tituloPromocion: text,
  descripcionPromocion: text,
  tycPromocion: text,
})

export const zezUserData = record({
  tarjetas: list(card),
  promociones: list(promotion),
  tyc: record({tycZez: text, tycALT: text}),
  status_zez: map,
})

export const zezTopUps = record({transacciones: list(topUp)})
/** How the operator has taken a top-up. */
export const zezClosing = record({transaccion: record({estadoCierre: text, descripcionEstadoCierre: text})})

export type ZezUserData = Read<typeof zezUserData>
export type ZezCard = Read<typeof card>
export type ZezTopUp = Read<typeof topUp>
export type ZezPromotion = Read<typeof promotion>
