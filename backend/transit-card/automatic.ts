/*
 * Keeps transit cards at a chosen balance. A request from the app registers a payment form and
 * stores the amount on the card. A chain of timers, started when the world is seeded, visits all
 * cards at one o'clock each night, deducts a day's rides and charges the difference.
 */
import {anything, flag, text, whole} from '@/values/records'
import {accepted} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {paymentFormOf, registerPaymentForm, takeRegisteredPayment} from '../payments'
import {findCard, type TransitCard} from './cards'
import {declined} from './declined'
import {rewardTopUp} from './promotion'
import {limits} from './topUps'

const minKeptPesos = 2000

/** Starts, changes or ends a card's nightly top-up. */
export function changeAutomatic(call: UserCall) {
  const {tarjetaId, montoALT, idFormaPago, isALT, dataBilletera} = call.read({
    tarjetaId: text,
    montoALT: whole,
    tipoFormaPago: text,
    idFormaPago: text,
    isALT: flag,
    dataBilletera: anything,
  })
  const card = findCard(call.user, tarjetaId)
  if (!card) return declined('No encontramos esta tarjeta.')
  // Ending needs no valid amount or payment form, so it comes before those checks.
  if (!isALT) {
    delete card.automatic
    return accepted({status_code: '200'})
  }
  if (montoALT < minKeptPesos || montoALT > limits.most) return declined('El monto de tu carga no es válido.')
  // Must succeed before the card changes. A refusal leaves an earlier setting in force.
  const refusal = registerPaymentForm(call, 'transitCard', idFormaPago, dataBilletera, montoALT)
  if (refusal) return declined(refusal)
  card.automatic = {pesos: montoALT, formId: idFormaPago}
  return accepted({status_code: '200'})
}

export const automaticTopUps: Feature = {seed: waitForNight}

function waitForNight(world: World) {
  world.clock.after(untilNight(world.clock.now()), () => {
    for (const user of world.users.all()) for (const card of user.transit.cards) fillUp(world, user, card)
    // Each timer runs once, so the next night is computed afresh from the present time.
    waitForNight(world)
  })
}

const day = 24 * 3600
/** The time of the nightly top-ups. */
const oneOClock = 3600

/** Returns the seconds until the next top-ups. Nights in which the clocks change are an hour longer or shorter. */
export function untilNight(now: number): number {
  // At 22:00 this gives 10800 seconds. At exactly 01:00 it gives a whole day and not 0, so a run
  // does not trigger itself again.
  const inADay = day - ((secondsOfDay(now) - oneOClock + day) % day)
  // Corrects for a clock change on the way: if the clock would show 02:00 by then, the wait
  // becomes an hour shorter, and at 00:00 an hour longer.
  return inADay + oneOClock - secondsOfDay(now + inADay * 1000)
}

function secondsOfDay(at: number): number {
  const [hours = 0, minutes = 0, seconds = 0] = dateTime(at).slice(11).split(':').map(Number)
  return (hours * 60 + minutes) * 60 + seconds
}

/** Pesos that a card spends each day, on the way to work and back. */
const ridesOfADay = 1740

/**
 * Rides are deducted from every card, automatic or not. From 5000 pesos, 3260 remain and 1740 are
 * charged. If that payment fails, the balance stays at 3260, and the next night charges 3480.
 */
function fillUp(world: World, user: User, card: TransitCard) {
  card.balance = Math.max(0, card.balance - ridesOfADay)
  if (!card.automatic) return
  const {pesos: kept, formId} = card.automatic
  const pesos = kept - card.balance
  const form = paymentFormOf(user, formId)
  if (pesos <= 0 || !form) return
  const at = world.clock.now()
  const id = `zez-${card.number}-${at}`
  // A truthy result means that the payment was refused. Balance, history and points change only
  // after a successful one.
  if (
    takeRegisteredPayment({world, user}, formId, {
      service: 'transitCard',
      id,
      kind: 'Carga zez! automática',
      pesos,
      seller: 'zez',
      sellerName: 'zez!',
    })
  )
    return
  rewardTopUp(world, user, pesos)
  card.balance = kept
  card.topUps.unshift({id, at, pesos, kind: 'ALT', method: form.TipoFormaPago, digits: form.descripcion_2})
}
