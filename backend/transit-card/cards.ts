import type {User} from '../server/users'

export interface TopUp {
  id: string
  at: number
  pesos: number
  /** "RA" is a single top-up, which is activated at a totem, and "ALT" a nightly one. */
  kind: 'RA' | 'ALT'
  /** The payment method. */
  method: string
  digits: string
}

export interface TransitCard {
  number: string
  alias: string
  /** The balance that card readers in buses see. */
  balance: number
  /** Newest first. */
  topUps: TopUp[]
  /** The nightly top-up, which restores the balance to this amount. */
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
