/*
 * Puts money into the wallet by card, and moves cash in or out at a store's till. A card top-up is
 * checked against the stored card and the limits, then handed to `startOperation`. A till
 * operation starts on the local route, which returns a code. The user reads the code, confirms or
 * cancels, and polls for the end, while `closeAtTill` moves the money after a delay. These steps
 * share the operation object in `world.tillOperations`, whose `state` decides what is still
 * allowed.
 */
import {randomInt} from 'node:crypto'
import {or, text, whole} from '@/values/records'
import {accepted, HttpError, refused, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import {goodCode} from '../server/answerFormat'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {limits} from './account'
import {movementTexts, ownSide, type Side} from './movementTexts'
import {complaintAboutPaying, isClosed, moveMoney, type WalletMovement} from './movements'
import {pesos as inPesos} from './notices'
import {startOperation, getOperation} from './operations'

type CashKind = 'ABONO_EFECTIVO' | 'RETIRO_EFECTIVO'

/** A cash deposit or withdrawal that a store's till has started. */
interface TillOperation {
  id: string
  kind: CashKind
  pesos: number
  at: number
  /** When the till's code expires. */
  validUntil: number
  /**
   * Starts as `open`. Cancelling leads to `annulled`, confirming to `authorised`, and closing from
   * there to `done` or `refused`. The last three are final, and money moves only on the way to
   * `done`.
   */
  state: 'open' | 'authorised' | 'done' | 'refused' | 'annulled'
  reason?: string
  /** The user who has read the code. */
  user?: User
}

declare module '../server/users' {
  interface User {
    /** Pesos topped up with cards, by month and kind of card. */
    cardTopUps: Map<string, number>
  }
}
declare module '../server/world' {
  interface World {
    /** By the code that the till shows. */
    tillOperations: Map<string, TillOperation>
  }
}

const store = {name: 'Tindra Providencia', address: 'Av. Providencia 1550, Providencia'}
/**
 * Used when the till gives no time of its own, and for the standing codes.
 */
const minutesOfCode = 5

export const funding: Feature = {
  open: {'POST local cash': beginAtTill},
  // A function, so that each user gets a separate map and the totals are not shared.
  newUser: () => ({cardTopUps: new Map()}),
  seed(world) {
    world.tillOperations = new Map()
  },
}

export const fundingOperations = {
  gateway_ingresosmotorpagodravi_crear: topUpWithCard,
  gateway_ingresosmotorpagodravi_consultar: getOperation,
  abonoretirocomercios_leeqr_get: readTillCode,
  abonoretirocomercios_iniciaabonoretiro_post: answerTill,
  abonoretirocomercios_consulta_get: getTillOperation,
}

const closed = 'Tu cuenta Orvel Pay está cerrada.'

/** Top-ups with a card that ends with these digits are refused. */
const emptyCard = '0000'

function topUpWithCard(call: UserCall) {
  const {world, user, read} = call
  const {monto: pesos, cuentaId, idFormaPago} = read({monto: whole, cuentaId: text, idFormaPago: text})
  // The account in the order must be the caller's own, so a top-up cannot be sent to another
  // wallet.
  if (cuentaId !== user.accountNumber) return refused('No encontramos tu cuenta.', '400')
  const card = user.paymentForms.find(form => form.CodigoFormaPago === idFormaPago && form.TipoFormaPago === 'ONECLICK')
  if (!card) return refused('Este método de pago no sirve para abonar.', '400')
  // Taken from the stored card's name and not from the order, because the kind selects the limits
  // below.
  const kind = /^(redcompra|prepago)$/i.test(card.descripcion_3) ? 'debito' : 'credito'
  const {minimo, maximo} = kind === 'debito' ? limits.recargas : limits.recargasCredito
  // Checks this one amount. The same maximum is used again below for the sum of the month.
  if (pesos < minimo || pesos > maximo) return refused('Este monto está fuera de los límites.', '400')
  const {descripcion_3: name, descripcion_2: digits} = card
  return startOperation(call, [idFormaPago, kind, pesos].join(' '), id => {
    if (isClosed(user)) return {reason: closed, screen: '1'}
    if (digits === emptyCard) return {reason: 'Tu banco rechazó el abono. Intenta con otra tarjeta.', screen: '1'}
    // The month and the kind together form the key, so debit and credit are counted apart and a
    // new month starts from zero.
    const month = `${dateTime(world.clock.now()).slice(0, 7)} ${kind}`
    const soFar = user.cardTopUps.get(month) ?? 0
    // With a maximum of 30,000 and 20,000 already topped up, 10,000 is still accepted and 10,001
    // is refused. Refusals return before the total is changed.
    if (soFar + pesos > maximo) {
      const cards = kind === 'debito' ? 'débito' : 'crédito'
      const reason = `Este mes ya abonaste ${inPesos(soFar)} de los ${inPesos(maximo)} que permiten las tarjetas de ${cards}.`
      return {reason, screen: '3'}
    }
    user.cardTopUps.set(month, soFar + pesos)
    return moveMoney(world, user, {
      id,
      from: `bank:${idFormaPago}`,
      pesos,
      tipo: 'ABONOS',
      subTipo: 'TARJETA',
      // Seen from the card, a top-up is a debit.
      signo: 'DEBITO',
      texts: movementTexts('Abono con tarjeta', 'Abono con tarjeta', [name, `**** ${digits}`], ownSide(user)),
    })
  })
}

/** Starts an operation at a till, and returns the code that the till shows. */
function beginAtTill({world, read}: Call) {
  const {type, pesos, seconds} = read({type: text, pesos: whole, seconds: or(whole, minutesOfCode * 60)})
  // A "d" and seven digits. The upper bound of `randomInt` is exclusive.
  const code = `d${randomInt(1_000_000, 9_999_999)}`
  world.tillOperations.set(code, newTillOperation(world, kindOf(type), pesos, seconds))
  return {code}
}

/**
 * Anything but a withdrawal counts as a deposit, so an unknown type does not fail.
 */
const kindOf = (type: string): CashKind => (type === 'RETIRO_EFECTIVO' ? type : 'ABONO_EFECTIVO')

function newTillOperation({clock}: World, kind: CashKind, pesos: number, seconds: number): TillOperation {
  const at = clock.now()
  // The clock counts in milliseconds, so 60 seconds add 60,000. The id has ten digits and is
  // separate from the code: the app sends it in the later steps, and it becomes the number of the
  // movement.
  return {id: String(randomInt(1e9, 1e10)), kind, pesos, at, validUntil: at + seconds * 1000, state: 'open'}
}

/** Finds codes that always work: "d1015000" deposits 15,000, "d2010000" withdraws 10,000. */
function standingCode(world: World, code: string): TillOperation | undefined {
  // "d1015000" gives kind "1" and thousands "015", which become 15 × 1000 = 15,000 pesos. Without
  // a match the empty array leaves `kind` undefined. The amount is not checked here: `answerTill`
  // applies the limits.
  const [, kind, thousands] = /^d([12])(\d{3})000$/.exec(code) ?? []
  if (!kind) return undefined
  const type = kind === '1' ? 'ABONO_EFECTIVO' : 'RETIRO_EFECTIVO'
  return newTillOperation(world, type, Number(thousands) * 1000, minutesOfCode * 60)
}

function findByCode(world: World, code: string): TillOperation | undefined {
  const known = world.tillOperations.get(code)
  // An operation in progress is returned as it is, so reading a standing code twice does not start
  // a second one.
  if (known?.state === 'open' || known?.state === 'authorised') return known
  const begun = standingCode(world, code)
  // A standing code whose last operation has ended gets a new one under the same code, which is
  // why it can be used again.
  if (begun) world.tillOperations.set(code, begun)
  // A finished code from a till is still returned, so that the reader is told it is no longer
  // valid and not that it is unknown.
  return begun ?? known
}

/** A refusal with advice, which the app shows below the reason. */
const refusedWithAdvice = (reason: string, advice: string) =>
  accepted({status_code: '400', user_message: reason, detail: advice})

const refusedAsExpired = () => refusedWithAdvice('Este código ya no es válido.', 'Solicita uno nuevo en caja.')

function readTillCode({world, user, now, read}: UserCall) {
  const {qr, tipo_movimiento: wanted} = read({qr: text, tipo_movimiento: or(text, undefined)})
  const operation = findByCode(world, qr)
  if (!operation) return refused('No reconocemos este código.', '404')
  if (wanted && wanted !== operation.kind) return refused('Este código no es para esta operación.', '405')
  // The same user may read an open code again, for example after going back in the app. Another
  // user may not, nor may anyone once it has been confirmed or cancelled.
  const isTaken = operation.state !== 'open' || (operation.user && operation.user !== user)
  if (isTaken || operation.validUntil < now()) return refusedAsExpired()
  // From here on the operation belongs to this user. `ownOperation` finds it only for them.
  operation.user = user
  return result({
    transaccion_id: operation.id,
    monto: operation.pesos,
    empresa_id: store.name,
    direccion_sucursal: store.address,
    fecha_pos: dateTime(operation.at).replace(/\D/g, ''),
    tipo_movimiento: operation.kind,
  })
}

function ownOperation({world, user}: UserCall, id: string): TillOperation {
  // The map is keyed by code but the app sends the id, so the values are searched. Another user's
  // id gives the same error as an unknown one.
  const operation = [...world.tillOperations.values()].find(known => known.id === id && known.user === user)
  if (!operation) throw new HttpError(400)
  return operation
}

/** How long the app polls for the result, in half seconds. */
const pollHalfSeconds = 60

function answerTill(call: UserCall) {
  const {world, user, now, read} = call
  const {transaccion_id: id, estado} = read({transaccion_id: text, estado: text})
  const operation = ownOperation(call, id)
  if (estado === 'ANULADO') {
    // After confirmation the closing is already planned, so it is too late to cancel.
    if (operation.state !== 'open') return refused('Esta operación ya no se puede anular.', '400')
    operation.state = 'annulled'
    return result({}, goodCode)
  }
  const {minimo, maximo} = operation.kind === 'ABONO_EFECTIVO' ? limits.abonoEfectivo : limits.retiroEfectivo
  // Refuses without changing the state, so the operation stays open and can still be cancelled.
  if (operation.pesos < minimo || operation.pesos > maximo) {
    return refusedWithAdvice(
      'Este monto está fuera de los límites.',
      `Puede ser de ${inPesos(minimo)} a ${inPesos(maximo)}.`,
    )
  }
  // A repeated confirmation skips this block and gets the same answer, without planning a second
  // closing that would move the money twice.
  if (operation.state === 'open') {
    // The user may have left the confirmation open after the cashier gave up.
    if (operation.validUntil < now()) return refusedAsExpired()
    operation.state = 'authorised'
    // The cashier needs time to count the notes.
    world.clock.after(3, () => closeAtTill(world, user, operation))
  }
  return result({tiempo_caducidad: pollHalfSeconds}, goodCode)
}

function closeAtTill(world: World, user: User, operation: TillOperation): void {
  const {id, kind, pesos, at} = operation
  const isTopUp = kind === 'ABONO_EFECTIVO'
  // Checked at closing and not at confirmation, because the balance or the account may change in
  // between. A deposit needs just an account that is not closed, while a withdrawal must also pass
  // the checks for paying.
  const reason = isTopUp ? (isClosed(user) ? closed : undefined) : complaintAboutPaying(world, user, pesos)
  // The reason is kept in the operation, where the app's next poll finds it. `void` drops the
  // result of `Object.assign`, as this function returns nothing.
  if (reason) return void Object.assign(operation, {state: 'refused', reason})
  const title = `${isTopUp ? 'Abono' : 'Retiro'} en efectivo`
  // Reuses the till's id and start time, so the movement in the history matches the receipt and
  // not the moment of closing.
  const movement = {id, number: id, at, pesos, tipo: 'TRANSFERENCIASINTERNAS'} satisfies Partial<WalletMovement>
  const till: Side = [store.name, store.address]
  if (isTopUp) {
    const text = movementTexts(title, title, till, ownSide(user))
    moveMoney(world, user, {...movement, from: 'stores', subTipo: 'RETIRO_COMERCIO', texts: text})
  } else {
    // The sides are swapped against a deposit: here the money goes from the user to the till.
    const text = movementTexts(title, title, ownSide(user), till)
    moveMoney(world, user, {...movement, to: 'stores', subTipo: 'ABONO_COMERCIO', texts: text})
  }
  operation.state = 'done'
}

function getTillOperation(call: UserCall) {
  const {transaccion_id: id} = call.read({transaccion_id: text})
  const {state, reason} = ownOperation(call, id)
  if (state === 'done') return result({estado_cierre: 'CERRADA_OK'})
  if (state === 'refused' || state === 'annulled') {
    // A cancelled operation has no reason of its own, so it gets the general text.
    return result({estado_cierre: 'CERRADA_NOK', user_message: reason ?? 'La operación fue anulada.'})
  }
  // Still open or authorised. This code is not a final result, so the app can ask again.
  return refused('La operación sigue en curso.', '206')
}
