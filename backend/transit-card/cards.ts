import type {User} from '../server/users'

export interface TopUp {
  id: string
  at: number
  pesos: number
  /** "RA": one-off, to be activated at a totem; "ALT": by night. */
  kind: 'RA' | 'ALT'
  /** With what it was paid. */
  method: string
  digits: string
}

export interface TransitCard {
  number: string
  alias: string
  /** What the readers of buses see. */
  balance: number
  /** Newest first. */
  topUps: TopUp[]
  /** Brings the balance back to this amount every night. */
  automatic?: {pesos: number; formId: string}
}

export const isCardNumber = (number: string) => /^\d{6,10}$/.test(number)
export const aliasOf = (alias: string) => alias.slice(0, 20)
export const findCard = ({transit}: User, number: string) => transit.cards.find(card => card.number === number)

const shownAtFirst = 10

export const describe = (user: User, {number, alias, topUps, automatic}: TransitCard) => ({
  idUsuario_tarjetaId: `${user.id}_${number}`,
  idUsuario: user.id,
  tarjetaId: number,
  alias,
  cargas: topUps.slice(0, shownAtFirst).map(describeTopUp),
  isABT: false,
  isALT: !!automatic,
  ...(automatic && {montoALT: automatic.pesos, idFormaPago: automatic.formId}),
})

export const describeTopUp = ({id, at, pesos, kind, method, digits}: TopUp) => ({
  transaccionId: id,
  estado: 'OK',
  montoRecarga: pesos,
  transaccionFechaUtc: Math.floor(at / 1000),
  tipoRecarga: kind,
  tipoFormaPago: method,
  tipoTarjetaCredito: method === 'ONECLICK' ? 'Crédito' : '',
  ultimos4Digitos: digits,
})
