/*
 * Runs a prize wheel in two calls: `spin` ties an event to a paid fuel payment and stores its
 * prize, and `claim` hands that prize out once. The user's `prizes` map connects the two, so a
 * claim without an earlier spin finds nothing. Winning slots follow a fixed sequence, not chance,
 * which makes the results predictable. Users without `playsRoulette` are answered as the control
 * group and get no wheel.
 */
import {anything, text, whole} from '@/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {giveCoupon, litreDiscount} from './coupons'
import {movePoints} from './points'

/**
 * `tipo` decides the unit of `valor`: pesos for 'cupon', points for 'puntos'. It is 0 for
 * 'failed'.
 */
type Prize = {tipo: 'cupon' | 'puntos' | 'failed'; valor: number; texto_front: string}

declare module '../server/users' {
  interface User {
    playsRoulette: boolean
    /** The prize of each payment, by `evento_id`. */
    prizes: Map<string, Prize | 'claimed'>
  }
}

const coupon = (valor: number): Prize => ({tipo: 'cupon', valor, texto_front: `$${valor}`})
const points = (valor: number): Prize => ({tipo: 'puntos', valor, texto_front: `${valor} puntos`})
const nothing: Prize = {tipo: 'failed', valor: 0, texto_front: 'Sigue participando'}

/**
 * `stops` points into this list by index, so reordering it changes the prizes. Its 3, 7 and 2 are
 * the $50 coupon, the 300 points and a slot without a prize.
 */
const wheel = [coupon(20), points(50), nothing, coupon(50), points(100), coupon(30), nothing, points(300)]
/** Indexes of the winning slots, one payment after the other. */
const stops = [3, 7, 2]

/** The prize wheel after a payment at a pump. */
export const roulette: Feature = {
  user: {
    'POST orchestration ruletaevento': spin,
    'POST orchestration ruletacupon': claim,
  },
  newUser: () => ({playsRoulette: false, prizes: new Map()}),
  seed({people: {ana, carla}}) {
    ana.playsRoulette = true
    carla.playsRoulette = true
  },
}

/**
 * `indice` counts from 1, so the slot at index 3 is sent as 4.
 */
const slots = wheel.map((prize, index) => ({...prize, indice: index + 1}))

/** Returns the turn of a payment at a pump. Idempotent: the winning slot stays the same. */
function spin({world, user, read}: UserCall) {
  const {evento_id: event} = read({evento_id: text, monto_trx: whole, codigo_estacion: anything, tipo_origen: text})
  if (!user.playsRoulette) return accepted({grupo: 'GRUPO_CONTROL'})
  const paid = world.payments.filter(({userId, state, company}) => {
    return userId === user.id && state === 'paid' && company === 'ORVELCOMBUSTIBLE'
  })
  // A repeated event finds the payment it was tied to before. A new event takes the latest paid
  // one that has no event yet.
  const payment = paid.find(({wheelEvent}) => wheelEvent === event) ?? paid.findLast(({wheelEvent}) => !wheelEvent)
  if (!payment) return accepted({grupo: 'GRUPO_CONTROL'})
  payment.wheelEvent = event
  // The payment's position among the user's paid ones picks the stop: the fourth has index 3, and
  // 3 % 3 = 0 starts the sequence again with the $50 coupon.
  const winner = slots[stops[paid.indexOf(payment) % stops.length]!]!
  // Without this check a second spin would replace 'claimed' with the prize, which could then be
  // claimed again.
  if (!user.prizes.has(event)) user.prizes.set(event, winner)
  return accepted({
    grupo: 'GRUPO_TRATAMIENTO',
    ruleta_data: {ruleta_winning_slot: winner, ruleta_config: {configuraciones: slots}},
  })
}

function claim({user, read, now}: UserCall) {
  const event = read({evento_id: text}).evento_id
  const prize = user.prizes.get(event)
  // Unknown events and slots without a prize get a 404. A prize that was already claimed passes,
  // so a repeated request succeeds but gives nothing more.
  if (!prize || (prize !== 'claimed' && prize.tipo === 'failed')) return {...accepted({}), statusCode: '404'}
  user.prizes.set(event, 'claimed')
  if (prize !== 'claimed') give(user, event, prize, now())
  return accepted({})
}

/**
 * The event id becomes the id of the points movement, while coupons go through `litreDiscount`.
 */
function give(user: User, event: string, {tipo, valor}: Prize, now: number) {
  if (tipo === 'cupon') return giveCoupon(user, litreDiscount(valor), now)
  return movePoints(
    user,
    {
      id: event,
      icon: 'Mision',
      title: 'Premio de la ruleta',
      subtitle: 'Pagando con app Orvel',
      detail: 'Ganaste estos puntos en la ruleta.',
      points: valor,
    },
    now,
  )
}
