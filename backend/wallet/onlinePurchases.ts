/*
 * Lets a user approve or cancel purchases that a shop starts with their card. `buyOnline` or the
 * seed calls `begin`, which puts an 'INICIADA' purchase into `world.onlinePurchases`; `getPending`
 * shows it to its owner, and `decide` closes it. Only an approval moves money, through `moveMoney`
 * with the purchase's own id. Giving up after ten minutes is worked out from the clock at each
 * request and never stored as a state.
 */
import {or, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {hasActiveCard} from './cards'
import {movementTexts} from './movementTexts'
import {complaintAboutPaying, moveMoney} from './movements'

/** A purchase with the prepaid card on a shop's page, which waits for the user's approval. */
interface OnlinePurchase {
  id: string
  /** The characters below the shop's QR code: "6" and eight digits. */
  code: string
  user: User
  merchant: string
  pesos: number
  at: number
  state: 'INICIADA' | 'APROBADA' | 'ANULADA'
}

declare module '../server/world' {
  interface World {
    onlinePurchases: OnlinePurchase[]
  }
}

/** A shop waits this long for the approval. */
const approvalMs = 10 * 60_000

export const onlinePurchases: Feature = {
  open: {'POST local online-purchase': buyOnline},
  // The list must exist before `begin`, which reads its length.
  seed(world) {
    world.onlinePurchases = []
    begin(world, world.people.ana, 'Librería Antártica', 12_990)
  },
}

export const onlinePurchaseOperations = {
  tarjetasauth_autenticacion_get: getPending,
  tarjetasauth_autenticacion_post: decide,
}

function begin(world: World, user: User, merchant: string, pesos: number): OnlinePurchase {
  // Counting gives unique ids as long as nothing is removed from the list. The first purchase
  // becomes `compra-1` with the code 600000001.
  const number = world.onlinePurchases.length + 1
  const code = `6${String(number).padStart(8, '0')}`
  const purchase = {
    id: `compra-${number}`,
    code,
    user,
    merchant,
    pesos,
    at: world.clock.now(),
    state: 'INICIADA' as const,
  }
  world.onlinePurchases.unshift(purchase)
  return purchase
}

/**
 * A purchase that is already decided never counts as given up. At exactly ten minutes it can still
 * be approved.
 */
const isGivenUp = ({state, at}: OnlinePurchase, now: number) => state === 'INICIADA' && now > at + approvalMs
const givenUp = refused('El comercio ya no espera esta compra. Vuelve a comprar allí si aún la quieres.')

/** Returns the purchase under a code, or without a code the latest pending one. */
function getPending({world, user, read, now}: UserCall) {
  const {code_qr} = read({code_qr: text, canal: text})
  const own = world.onlinePurchases.filter(purchase => purchase.user === user)
  const waits = (purchase: OnlinePurchase) => purchase.state === 'INICIADA' && !isGivenUp(purchase, now())
  // A code finds the purchase in whatever state it has; without one, the newest that still waits
  // is taken, since `begin` adds at the front.
  const purchase = code_qr ? own.find(({code}) => code === code_qr) : own.find(waits)
  if (!purchase) return refused('No tienes autorizaciones pendientes', '204')
  return isGivenUp(purchase, now()) ? givenUp : result(tell(purchase))
}

const tell = ({id, code, merchant, pesos, at, state}: OnlinePurchase) => ({
  id,
  codigo_qr: code,
  estado_transaccion: state,
  nombre_fantasia_comercio: merchant,
  monto: `$${pesos.toLocaleString('es-CL')}`,
  fechahora_transaccion: dateTime(at),
  // The app needs this object. It has a key because responses may leave out empty objects.
  data_acs: {comercio_id: merchant},
})

function decide({world, user, read}: UserCall) {
  const {id_transaccion_auth, estado_autenticacion} = read({id_transaccion_auth: text, estado_autenticacion: text})
  const purchase = world.onlinePurchases.find(({id, user: owner}) => id === id_transaccion_auth && owner === user)
  const isKnown = estado_autenticacion === 'APROBADA' || estado_autenticacion === 'ANULADA'
  // A second decision ends here, as does the id of another user's purchase.
  if (!purchase || !isKnown || purchase.state !== 'INICIADA') return refused('Esta compra ya no está pendiente.')
  if (isGivenUp(purchase, world.clock.now())) return givenUp
  if (estado_autenticacion === 'APROBADA') {
    // Refusals for the card or the balance leave the purchase 'INICIADA', so the user can try
    // again within the ten minutes. A cancellation needs neither check.
    if (!hasActiveCard(user)) return refused('Tu tarjeta está bloqueada.')
    const complaint = complaintAboutPaying(world, user, purchase.pesos)
    if (complaint) return refused(complaint)
    moveMoney(world, user, {
      id: purchase.id,
      to: 'merchant:webpay',
      pesos: purchase.pesos,
      tipo: 'RETIROS',
      subTipo: 'AUTORIZACION',
      byCard: true,
      confirmedAt: world.clock.now(),
      texts: purchaseGloss(user, purchase),
    })
  }
  // Set after the money has moved: if `moveMoney` throws, the purchase stays open, and its id
  // keeps a repeat from moving the money twice.
  purchase.state = estado_autenticacion
  return result(tell(purchase))
}

function purchaseGloss({cards}: User, {merchant}: OnlinePurchase) {
  // Without a card of kind 'D' the last digits are left empty.
  const card = `Mastercard ${cards.find(({kind}) => kind === 'D')?.number.slice(-4) ?? ''}`
  return movementTexts('Compra con tarjeta', 'Compra en línea', ['Tarjeta digital', card], [merchant, 'Nacional'])
}

/**
 * Starts a purchase in an online shop, for example {"phone": 56911111111, "merchant": "Librería", "pesos": 5000}. Returns
 * the code that the shop would show.
 */
function buyOnline({world, read}: Call) {
  const {phone, merchant, pesos} = read({
    phone: whole,
    merchant: or(text, 'Librería Antártica'),
    pesos: or(whole, 12_990),
  })
  const user = world.users.withPhone(phone)
  return user ? {code: begin(world, user, merchant, pesos).code} : {}
}
