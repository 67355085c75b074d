import {flag, looseList as list, or, looseRecord as record, text, whole, words, type Read} from '@/values/records'

/* What the back end tells of transit cards. Amounts are pesos, moments seconds since 1970. */

const topUp = record({
  transaccionId: text,
  estado: text,
  montoRecarga: whole,
  transaccionFechaUtc: whole,
  tipoRecarga: words,
  tipoFormaPago: words,
  tipoTarjetaCredito: words,
  ultimos4Digitos: words,
})

const card = record({
  tarjetaId: text,
  alias: words,
  /** The latest ones, newest first. */
  cargas: list(topUp),
  isALT: or(flag, false),
  montoALT: or(whole, 0),
  idFormaPago: words,
})

const promotion = record({
  promocionActiva: flag,
  tipoRecargaPromocion: text,
  primeraRecarga: flag,
  nVecesPopUp: whole,
  fechaInicioPromocion: whole,
  fechaFinalPromocion: whole,
  tituloPromocion: words,
  descripcionPromocion: words,
  tycPromocion: words,
})

export const zezUserData = record({
  tarjetas: list(card),
  promociones: list(promotion),
  tyc: record({tycZez: words, tycALT: words}),
})

export const zezTopUps = record({transacciones: list(topUp)})
/** How the operator has taken a top-up. */
export const zezClosing = record({transaccion: record({estadoCierre: text, descripcionEstadoCierre: words})})

export type ZezUserData = Read<typeof zezUserData>
export type ZezCard = Read<typeof card>
export type ZezTopUp = Read<typeof topUp>
export type ZezPromotion = Read<typeof promotion>
