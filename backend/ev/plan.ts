/*
 * Sells a monthly subscription that lowers the price of charging, and keeps each user's plan in
 * `evPlan`. A subscription starts as `PAGANDO`; `payMonth` then charges the card, and `beginMonth`
 * stores the paid plan and schedules the next charge, so the two call each other month after
 * month. Cancelling or changing the card edits the stored plan in place, and the scheduled charge
 * reads those edits when it runs.
 */
import {text} from '@/values/records'
import {paymentFormOf, refusalOf, takeRegisteredPayment} from '../payments'
import {refused, Reply, result} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {drawTariffs} from './drawTariffs'

/** The user's plan for cheaper electricity. */
interface Plan {
  type: 'BASICO' | 'SUSCRIPCION' | 'EMPRESA' | 'PROMOCION'
  /**
   * `PAGANDO` and `RECHAZADO` go with the type `BASICO`, so neither an unfinished nor a refused
   * payment gives a discount.
   */
  state: 'NO_APLICA' | 'PAGANDO' | 'PAGADO' | 'RECHAZADO' | 'ELIMINADO'
  formId: string
  /** End of the paid period; 0 for plans without a payment. */
  endsAt: number
}

/**
 * Adds the plan to every user record; `newUser` below fills it in.
 */
declare module '../server/users' {
  interface User {
    evPlan: Plan
  }
}

const monthly = 9990
const planId = 'ambrel-mensual'
/** Discount in pesos per kilowatt-hour. */
const saving = 60
/**
 * Seconds between the request to subscribe and the charge. The plan is `PAGANDO` in the meantime.
 */
const bankSeconds = 4
/** Pesos per kilowatt-hour without the plan, at peak and off-peak times. */
const tariffs = {rapida: {punta: 329, valle: 299}, semirapida: {punta: 239, valle: 219}}
const withPlan = (price: number) => ({valorNormal: price, valorSuscripcion: price - saving})

/** Returns the present plan. A cancelled plan stays valid until its last paid day. */
export function planOf({evPlan}: User, now: number): Plan {
  // The expiry is worked out on reading and the stored plan stays as it is. Use this function, not
  // `evPlan.type`, to learn whether a plan still counts.
  return evPlan.state === 'ELIMINADO' && now >= evPlan.endsAt ? {...none(), state: evPlan.state} : evPlan
}

/**
 * Returns pesos per kilowatt-hour. `EMPRESA` and `BASICO` get 0, and so does a cancelled
 * subscription once `endsAt` is reached.
 */
export const discountOf = (user: User, now: number) =>
  ['SUSCRIPCION', 'PROMOCION'].includes(planOf(user, now).type) ? saving : 0

/** Only cards can pay for charging. */
export const paysElectricity = (user: User, formId: string) => refusalOf('charging', user, formId) === undefined
export const unusableForm = refused('Este método de pago no sirve para cargar tu auto.', '404')

/**
 * A function and not a constant, because plans are changed in place and users must not share one
 * object.
 */
const none = (): Plan => ({type: 'BASICO', state: 'NO_APLICA', formId: '', endsAt: 0})

export const plan: Feature = {
  open: {
    'GET securityRoot recursos/ambrel/suscripciones.png': () =>
      new Reply('image/svg+xml; charset=utf-8', drawTariffs(tariffs, saving)),
  },
  channels: {
    'telefono/personas/ambrelinput': {
      telefono_planes_get: () =>
        result([
          {
            carga_rapida_punta: withPlan(tariffs.rapida.punta),
            carga_rapida_valle: withPlan(tariffs.rapida.valle),
            carga_semirapida_punta: withPlan(tariffs.semirapida.punta),
            carga_semirapida_valle: withPlan(tariffs.semirapida.valle),
            fijo: {valor: monthly},
            id: planId,
          },
        ]),
      telefono_usuarioplan_post: subscribe,
      telefono_usuarioplaneliminar_post: unsubscribe,
      telefono_formapagoplan_post: changeForm,
    },
  },
  newUser: () => ({evPlan: none()}),
  // Bruno's first month begins without a charge, since `beginMonth` is called directly. His card
  // is first charged at the renewal.
  seed(world) {
    const {bruno, carla, diego} = world.people
    beginMonth(world, bruno, 'tarjeta-bruno-1')
    carla.evPlan = {...none(), type: 'EMPRESA'}
    diego.evPlan = {...none(), type: 'PROMOCION'}
  },
}

/** Begins a paid month. `day` is the day of the next month on which the card is charged again. */
function beginMonth(world: World, user: User, formId: string, day = dateOf(world.clock.now()).day) {
  const now = world.clock.now()
  const paid: Plan = {type: 'SUSCRIPCION', state: 'PAGADO', formId, endsAt: nextMonth(now, day)}
  user.evPlan = paid
  // The clock counts in milliseconds, but `after` takes seconds.
  world.clock.after((paid.endsAt - now) / 1000, () => {
    // A newer plan is another object, so the timer of an older one does nothing. A cancellation
    // keeps the object, which is why the state is checked too. `paid.formId` is read only now, so
    // that a changed card is the one charged.
    if (user.evPlan === paid && paid.state === 'PAGADO') payMonth(world, user, paid.formId, day)
  })
}

/**
 * Charges one month and begins it if the payment succeeds. Without `day`, as on the first payment,
 * `beginMonth` takes today's day of the month.
 */
function payMonth(world: World, user: User, formId: string, day?: number) {
  const at = world.clock.now()
  const id = `ambrel-plan-${user.id}-${at}`
  const complaint = takeRegisteredPayment({world, user}, formId, {
    service: 'charging',
    id,
    kind: 'Suscripción Ambrel',
    pesos: monthly,
    seller: 'ambrel',
    sellerName: 'Ambrel',
  })
  // A refused payment, also at a renewal, leaves the user without a plan and schedules no further
  // charge.
  if (complaint) return void (user.evPlan = {...none(), state: 'RECHAZADO'})
  beginMonth(world, user, formId, day)
  const form = paymentFormOf(user, formId)
  const line = {code: planId, name: 'Suscripción mensual', group: 'ELECTROMOVILIDAD', unit: 'UN'}
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'AMBREL',
    tipoOrigen: 'SUSCRIPCION',
    place: 'Suscripción mensual',
    at,
    points: 0,
    card: {name: form?.descripcion_3 ?? '', digits: form?.descripcion_2 ?? ''},
    lines: [{...line, quantity: 1, price: monthly}],
  })
}

/** Returns the date in Chile. Months count from 0. */
function dateOf(at: number) {
  // Only the first three parts, year, month and day, are used; the time after the space is
  // dropped.
  const [year = 0, month = 0, day = 0] = dateTime(at).split(/[- ]/).map(Number)
  return {year, month: month - 1, day}
}

/** Returns the wanted day of the next month, or the last day if that month is shorter. */
export function nextMonth(now: number, wanted: number): number {
  const {year, month, day} = dateOf(now)
  // Day 0 of a month is the last day of the one before, so `month + 2` gives the length of the
  // next month.
  const lastDay = new Date(Date.UTC(year, month + 2, 0)).getUTCDate()
  // Adds whole days, which keeps the time of day. From 31 January with 31 wanted, a common year
  // gives 28 February; from there, still with 31 wanted, it gives 31 March. This is why `day` is
  // handed on at each renewal.
  return now + Date.UTC(year, month + 1, Math.min(wanted, lastDay)) - Date.UTC(year, month, day)
}

function subscribe(call: UserCall) {
  const {user, world} = call
  const {planId: asked, idFormaPago} = call.read({planId: text, idFormaPago: text})
  if (asked !== planId) return refused('Este plan ya no está disponible.', '404')
  if (!paysElectricity(user, idFormaPago)) return unusableForm
  // A repeated request during the payment succeeds without scheduling a second charge.
  if (user.evPlan.state === 'PAGANDO') return result({})
  if (user.evPlan.state === 'PAGADO') return refused('Ya tienes una suscripción.', '409')
  user.evPlan = {type: 'BASICO', state: 'PAGANDO', formId: idFormaPago, endsAt: 0}
  // The reply doesn't wait for the charge, whose outcome shows only in the plan's state.
  world.clock.after(bankSeconds, () => payMonth(world, user, idFormaPago))
  return result({})
}

/** Ends the plan. The paid month still counts to its end. */
function unsubscribe({user}: UserCall) {
  // Type and `endsAt` stay, so `planOf` grants the discount until then, while the renewal timer
  // sees the new state and stops.
  if (user.evPlan.state !== 'PAGADO') return refused('No tienes una suscripción activa.', '404')
  user.evPlan.state = 'ELIMINADO'
  return result({})
}

function changeForm({user, read, now}: UserCall) {
  const {idFormaPago} = read({idFormaPago: text})
  if (planOf(user, now()).type !== 'SUSCRIPCION') return refused('No tienes una suscripción activa.', '404')
  if (!paysElectricity(user, idFormaPago)) return unusableForm
  // Edits the very object that the renewal timer holds. A new object here would make that timer
  // skip the next charge.
  user.evPlan.formId = idFormaPago
  return result({})
}
