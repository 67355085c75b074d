import {
  flag,
  list,
  nonEmptyText,
  notEmpty,
  optional,
  or,
  orUnreadable,
  record,
  text,
  whole,
  type Read,
} from '@/values/records'

/* Records of transit cards, as the back end sends them. Amounts are in pesos, times in seconds since 1970. */

const topUp = record({
  transaccionId: text,
  montoRecarga: optional(whole),
  transaccionFechaUtc: optional(whole),
  /** "RA" for a single top-up, "ALT" for a nightly one. */
  tipoRecarga: optional(text),
})

const card = record({
  tarjetaId: nonEmptyText,
  alias: or(text, ''),
  /** The latest top-ups, newest first. `undefined` when they can't be read. */
  cargas: or(optional(list(topUp)), []),
  isALT: optional(flag),
  montoALT: optional(whole),
  idFormaPago: optional(text),
})

const promotion = record({
  promocionActiva: flag,
  tipoRecargaPromocion: text,
  primeraRecarga: flag,
  nVecesPopUp: whole,
  fechaInicioPromocion: whole,
  fechaFinalPromocion: whole,
  tituloPromocion: text,
  descripcionPromocion: or(text, ''),
  tycPromocion: optional(text),
})

/** A user without cards may have no `tarjetas`, but every response has some content. */
export const zezUserData = notEmpty(
  record({
    tarjetas: or(list(card), []),
    promociones: orUnreadable(list(promotion), []),
    tyc: optional(record({tycZez: optional(text), tycALT: optional(text)})),
  }),
)

export const zezTopUps = record({transacciones: list(topUp)})
/** The state of a top-up at the cards' operator. */
export const zezClosing = record({
  transaccion: record({estadoCierre: optional(text), descripcionEstadoCierre: or(text, '')}),
})

export type ZezUserData = Read<typeof zezUserData>
export type ZezCard = Read<typeof card>
export type ZezTopUp = Read<typeof topUp>
export type ZezPromotion = Read<typeof promotion>
