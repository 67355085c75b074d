import {text} from '@/values/records'
import {HttpError, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import type {MovementTexts} from './movementTexts'
import {pesos as inPesos} from './notices'

/** What the history of a wallet tells of a transaction: each of two people sees it from their own side. */
export interface WalletMovement {
  /** Of the ledger's transaction, where money has moved. */
  id: string
  /** What its receipts call it, where a till has numbered it. */
  number?: string
  /** Of the person's business, where it is not their own account. */
  accountId?: string
  at: number
  pesos: number
  tipo: 'ABONOS' | 'RETIROS' | 'TRANSFERENCIASINTERNAS'
  subTipo: string
  /** What the money did; a top-up with a card is a "DEBITO", of the card. */
  signo: 'CREDITO' | 'DEBITO' | ''
  /** Made with the prepaid card. */
  byCard?: boolean
  /** Empty while it is still open. */
  estado?: 'OK' | 'NOK' | ''
  estadoDescripcion?: string
  confirmedAt?: number
  /** In another currency. */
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

/** In the ledger: the person's own account, or that of their business. */
export const walletAccount = ({id}: User, businessId?: string) =>
  businessId ? `business:${businessId}` : `wallet:${id}`

/** Why a wallet, or the account of somebody's business, can neither send nor ask for money. */
export function complaintAboutState(user: User, businessId?: string) {
  const state = businessId
    ? user.businessAccounts.find(({cuentaId}) => cuentaId === businessId)?.state
    : user.accountState
  return state === 'ACTIVA' ? undefined : 'Tu cuenta Orvel Pay está bloqueada.'
}

/** Nothing gets into an account that is closed. */
export const isClosed = ({accountState}: User) => accountState.startsWith('CERRADA')

/** Why a wallet, or the account of somebody's business, cannot pay so much now. */
export function complaintAboutPaying({ledger}: Pick<World, 'ledger'>, user: User, pesos: number, businessId?: string) {
  const complaint = complaintAboutState(user, businessId)
  if (complaint) return complaint
  const hasMoney = ledger.balance(walletAccount(user, businessId)) >= pesos
  return hasMoney ? undefined : 'No tienes saldo suficiente en tu cuenta Orvel Pay.'
}

type NewMovement = Omit<WalletMovement, 'at'> & {at?: number}

/** Keeps what the history tells of a transaction, and mails its receipt; the ledger has the money. */
export function noteMovement({clock, outbox}: World, user: User, movement: NewMovement): WalletMovement {
  const noted = {at: clock.now(), ...movement}
  user.walletMovements.push(noted)
  user.walletMovements.sort((one, other) => other.at - one.at)
  const {texts, signo, pesos} = noted
  const what = signo === 'CREDITO' ? texts.tituloCredito : texts.titulo
  outbox.send({via: 'mail', to: user.mail, text: `Comprobante ${numberOf(noted)}: ${what} por ${inPesos(pesos)}.`})
  return noted
}

/** Under this id something else has been paid. */
export const takenId = 'Esta transacción ya existe. Inténtalo nuevamente.'

/** Pesos that leave one account of the ledger for another. */
export const transferOf = (from: string, to: string, pesos: number) => [
  {account: from, pesos: -pesos},
  {account: to, pesos},
]

type Transaction = Omit<NewMovement, 'signo'> & {signo?: WalletMovement['signo']} & (
    | {/** Where the money comes from: an account of the ledger. */ from: string; to?: undefined}
    | {/** Where it goes. */ to: string; from?: undefined}
  )

/** Moves money into or out of a wallet and notes it. One whose id is known has happened: it is not repeated. */
export function moveMoney(world: World, user: User, {from, to, ...movement}: Transaction): WalletMovement {
  const {id, pesos, tipo, subTipo, accountId} = movement
  const own = walletAccount(user, accountId)
  const movements = transferOf(from ?? own, to ?? own, pesos)
  const {isNew} = world.ledger.post({id, kind: `${tipo}_${subTipo}`, movements})
  const known = user.walletMovements.find(noted => noted.id === id)
  if (!isNew && known) return known
  return noteMovement(world, user, {signo: from ? 'CREDITO' : 'DEBITO', ...movement})
}

/** In the form in which the wallet tells it, in lists and in the answers of what has just moved money. */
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

/** Eight digits that stay the same for the same transaction, unless it has a number. */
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
