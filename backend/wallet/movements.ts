import {text} from '@/values/records'
import {HttpError, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import type {MovementTexts} from './movementTexts'
import {pesos as inPesos} from './notices'

/** An entry in a wallet's history. A transfer between two wallets has one in each. */
export interface WalletMovement {
  /** The id of the ledger's transaction, if money has moved. */
  id: string
  /** The number on the receipt, if a till has given one. */
  number?: string
  /** The business account; `undefined` for the personal one. */
  accountId?: string
  at: number
  pesos: number
  tipo: 'ABONOS' | 'RETIROS' | 'TRANSFERENCIASINTERNAS'
  subTipo: string
  /** A top-up with a card is a "DEBITO", because the card is debited. */
  signo: 'CREDITO' | 'DEBITO' | ''
  /** Made with the prepaid card. */
  byCard?: boolean
  /** Empty while the movement is open. */
  estado?: 'OK' | 'NOK' | ''
  estadoDescripcion?: string
  confirmedAt?: number
  /** The amount in another currency. */
  abroad?: {moneda: string; monto: string; tipoCambio: string}
  texts: MovementTexts
}

declare module '../server/users' {
  interface User {
    /** Newest first. */
    walletMovements: WalletMovement[]
  }
}

export const movements: Feature = {
  newUser: () => ({walletMovements: []}),
}

/** Returns the ledger's name of the personal account, or of a business account. */
export const walletAccount = ({id}: User, businessId?: string) =>
  businessId ? `business:${businessId}` : `wallet:${id}`

/** Returns why an account can neither send nor request money. */
export function complaintAboutState(user: User, businessId?: string) {
  const state = businessId
    ? user.businessAccounts.find(({cuentaId}) => cuentaId === businessId)?.state
    : user.accountState
  return state === 'ACTIVA' ? undefined : 'Tu cuenta Orvel Pay está bloqueada.'
}

/** A closed account can't receive money. */
export const isClosed = ({accountState}: User) => accountState.startsWith('CERRADA')

/** Returns why an account can't pay this amount now. */
export function complaintAboutPaying({ledger}: Pick<World, 'ledger'>, user: User, pesos: number, businessId?: string) {
  const complaint = complaintAboutState(user, businessId)
  if (complaint) return complaint
  const hasMoney = ledger.balance(walletAccount(user, businessId)) >= pesos
  return hasMoney ? undefined : 'No tienes saldo suficiente en tu cuenta Orvel Pay.'
}

type NewMovement = Omit<WalletMovement, 'at'> & {at?: number}

/** Adds a movement to the history and mails its receipt. It does not move money: the ledger does. */
export function noteMovement({clock, outbox}: World, user: User, movement: NewMovement): WalletMovement {
  const noted = {at: clock.now(), ...movement}
  user.walletMovements.push(noted)
  user.walletMovements.sort((one, other) => other.at - one.at)
  const {texts, signo, pesos} = noted
  const what = signo === 'CREDITO' ? texts.tituloCredito : texts.titulo
  outbox.send({via: 'mail', to: user.mail, text: `Comprobante ${numberOf(noted)}: ${what} por ${inPesos(pesos)}.`})
  return noted
}

/** The refusal for an id that was used for another payment. */
export const takenId = 'Esta transacción ya existe. Inténtalo nuevamente.'

/** The ledger's movements of a transfer between two accounts. */
export const transferOf = (from: string, to: string, pesos: number) => [
  {account: from, pesos: -pesos},
  {account: to, pesos},
]

type Transaction = Omit<NewMovement, 'signo'> & {signo?: WalletMovement['signo']} & (
    | {/** The ledger's account that pays. */ from: string; to?: undefined}
    | {/** The ledger's account that receives. */ to: string; from?: undefined}
  )

/** Moves money into or out of a wallet, and adds it to the history. Idempotent: a known id moves nothing again. */
export function moveMoney(world: World, user: User, {from, to, ...movement}: Transaction): WalletMovement {
  const {id, pesos, tipo, subTipo, accountId} = movement
  const own = walletAccount(user, accountId)
  const movements = transferOf(from ?? own, to ?? own, pesos)
  const {isNew} = world.ledger.post({id, kind: `${tipo}_${subTipo}`, movements})
  const known = user.walletMovements.find(noted => noted.id === id)
  if (!isNew && known) return known
  return noteMovement(world, user, {signo: from ? 'CREDITO' : 'DEBITO', ...movement})
}

/** Formats a movement for the history and for the responses of new operations. */
export function tellMovement(user: User, movement: WalletMovement) {
  const {at, pesos, tipo, subTipo, signo, byCard, estado = 'OK', estadoDescripcion = '', abroad, texts} = movement
  const accountId = movement.accountId ?? user.accountNumber
  return {
    cuentaIdDebito: signo === 'DEBITO' ? accountId : '',
    cuentaIdCredito: signo === 'CREDITO' ? accountId : '',
    cierreEstado: estado,
    cierreEstadoDescripcion: estadoDescripcion,
    transaccionFechaEpoch: Math.floor(at / 1000),
    transaccionMonto: pesos,
    moneda: abroad?.moneda ?? 'CLP',
    transaccionCodigoAutorizacion: numberOf(movement),
    transaccionTipo: tipo,
    transaccionSubTipo: subTipo,
    transaccionOrigen: byCard ? 'MASTERCARD' : 'DRAVI',
    signoMovimiento: signo,
    transaccionFechaDatetime: new Date(at).toISOString(),
    ...(movement.confirmedAt && {transaccionFechaDatetimeConfirmada: new Date(movement.confirmedAt).toISOString()}),
    glosa: texts,
    localOExterior: abroad ? 'EXTERIOR' : 'LOCAL',
    transaccionTipoCambio: abroad?.tipoCambio ?? '',
    transaccionMontoOriginal: abroad?.monto ?? '',
  }
}

/** Returns the receipt's number, or eight digits that are computed from the id. */
function numberOf({id, number}: WalletMovement): string {
  if (number) return number
  let code = 0
  for (const character of id) code = (code * 31 + character.charCodeAt(0)) % 90_000_000
  return String(code + 10_000_000)
}

/** "20260309140500" in Chile. */
const stamp = (at: number) => dateTime(at).replace(/\D/g, '')

export function listMovements({user, read}: UserCall) {
  const {cuentaId, fechaInicio, fechaFin} = read({cuentaId: text, moneda: text, fechaInicio: text, fechaFin: text})
  if (![fechaInicio, fechaFin].every(date => /^\d{14}$/.test(date))) throw new HttpError(400)
  const transacciones = user.walletMovements
    .filter(({accountId = user.accountNumber}) => accountId === cuentaId)
    .filter(({at}) => fechaInicio <= stamp(at) && stamp(at) <= fechaFin)
    .map(movement => tellMovement(user, movement))
  return result({transacciones})
}
