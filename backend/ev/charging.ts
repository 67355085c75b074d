/*
 * Runs a car's charge from the scanned QR code to the receipt. `begin` creates the charge and
 * leaves the rest to timers on the world's clock, which change its `status` and `payment` while
 * the app polls `getCharge` and `getUser`. A stop by the user or an unplugged cable leads through
 * `close` to `collect`, which takes the payment and writes the receipt; a failed or free charge
 * ends without either. The charge in `user.charges` is the state that all these steps share, so
 * each timer changes that object and not a copy.
 */
import {list, text} from '@/values/records'
import {tellStatus, withdrawStatus} from '../inbox/status'
import {paymentFormOf, takePayment} from '../payments'
import {HttpError, refused, result} from '../server/answers'
import {dayAndTime} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import {fingerprintOf} from '../server/ledger'
import {appLink, link} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {stateOf} from '../stations/connectorStates'
import {sites, type Charger, type Connector} from '../stations/sites'
import {takenId} from '../wallet'
import {costOf, energyOf, fullPriceOf, toOldSession, toSession, type Charge} from './charge'
import {discountOf, paysElectricity, planOf, unusableForm} from './plan'

declare module '../server/users' {
  interface User {
    /**
     * Newest first, which `getUser` relies on. Charges stay in the list after their end, since
     * repeated orders and open debts are looked up here.
     */
    charges: Charge[]
  }
}

/**
 * The list serves both as the type of `chargerTrouble` and as the check of what `chooseTrouble`
 * accepts.
 */
const troubles = ['fails', 'stays silent', 'breaks off', 'is unplugged', 'ends for free'] as const

declare module '../server/world' {
  interface World {
    /** Fault that the next charge will have. */
    chargerTrouble?: (typeof troubles)[number]
  }
}

const channel = 'telefono/personas/ambrelinput'

export const charging: Feature = {
  open: {'POST local charger': chooseTrouble},
  channels: {
    [channel]: {
      telefono_consultaqr_get: getCharger,
      telefono_inicio_post: begin,
      telefono_consulta_get: getCharge,
      telefono_detener_post: end,
      telefono_postpago_post: payAgain,
      telefono_usuarioconsulta_get: getUser,
    },
  },
  newUser: () => ({charges: []}),
}

/** Returns the text of the charger's QR code, for example "E-60001-1". */
const codeOf = ({id}: Charger) => id.replace('AMB', 'E')

/**
 * Translates the results of `stateNow` into the app's words.
 */
const states = {Libre: 'DISPONIBLE', 'En uso': 'USO', Inactivo: 'MANTENCION'}
const kinds: Record<number, string> = {1: 'CCS 2', 2: 'CHAdeMO', 6: 'Tipo 2', 7: 'Socket Tipo 2'}

function getCharger(call: UserCall) {
  const {now, user} = call
  const {codigoQr} = call.read({codigoQr: list(text)})
  // Only the first code of the list is looked up.
  const found = findCharger(codigoQr[0] ?? '')
  if (!found) return refused('No encontramos este cargador.', '404')
  const {site, charger} = found
  // The price already has the user's discount taken off, for example 299 − 60 = 239, and is the
  // one that `costOf` multiplies later on.
  const connectors = charger.connectors.map((connector, index) => ({
    estandar: connector.name,
    tipoAlimentacion: connector.kilowatts >= 50 ? 'RAPIDO' : 'LENTO',
    energiaMax: connector.kilowatts,
    direccion: site.address,
    estadoCarga: states[stateNow(call, connector)],
    formato: connector.hasCable ? 'CABLE' : 'SOCKET',
    precio: `$${connector.price - discountOf(user, now())}/kWh`,
    conectorId: String(connector.code),
    evseId: evseIdOf(charger, index),
    cargadorId: charger.id,
    presenciaCable: connector.hasCable ? 'SI' : 'NO',
    puntoCarga: site.name,
    tipoConector: kinds[connector.type] ?? '',
    identificador: String(index + 1),
    nombre: `Ambrel ${site.name}`,
    limiteCarga: charger.limit ?? 0,
    cargaSimultanea: !!charger.isShared,
    clasificacion: connector.kilowatts >= 50 ? 'Rápido' : 'Semi rápido',
  }))
  // The app expects a list of chargers, here with a single one, each being a list of connectors.
  return result([connectors])
}

/** Returns the connector's state. It is in use while a user of the app charges there. */
const stateNow = ({world, now}: UserCall, connector: Connector) =>
  world.users.all().some(({charges}) => charges.some(one => one.connector === connector && !isOver(one.status)))
    ? 'En uso'
    : stateOf(connector, now())

/**
 * The number is the connector's position counted from 1, so "AMB-1*1" is the first one of "AMB-1".
 * `findConnector` builds the same id to compare, so reordering a charger's connectors changes
 * their ids.
 */
const evseIdOf = ({id}: Charger, index: number) => `${id}*${index + 1}`

function findCharger(code: string) {
  for (const site of sites) {
    // Blanks around the code and lower case do not matter: " e-60001-2" finds the charger
    // "AMB-60001-2".
    const charger = site.chargers.find(one => codeOf(one) === code.trim().toUpperCase())
    if (charger) return {site, charger}
  }
  return undefined
}

/** Time that a charger needs to start and to stop. */
const chargerSeconds = 5
/**
 * Between the end of a charge and the bank's answer its payment stands at "PAGANDO" for this long.
 */
const bankSeconds = 4
/** A charger that does not respond for this long counts as failed. */
const maxSilenceSeconds = 120

/** Starts a charge. Code 5 means accepted. Idempotent: a repeated order does not start another charge. */
function begin(call: UserCall) {
  const {user, world, read, now} = call
  // Only these four fields enter the fingerprint, so other differences in the body do not turn a
  // repetition into a new order.
  const order = read({transaccionId: text, conectorId: text, evseId: text, idFormapago: text})
  const {transaccionId, conectorId, evseId, idFormapago} = order
  const fingerprint = fingerprintOf(order)
  // This has to come before the other checks: the first order has made the connector busy and the
  // user a charging one, so its repetition would otherwise get code 4.
  const known = user.charges.find(({id}) => id === transaccionId)
  if (known) return known.fingerprint === fingerprint ? result({codigoRespuesta: 5}) : refused(takenId, '409')
  if (!paysElectricity(user, idFormapago)) return unusableForm
  const {site, connector} = findConnector(conectorId, evseId) ?? {}
  // One charge that is running or owed blocks the next, on whichever connector.
  const isTaken = user.charges.some(({status, payment}) => !isOver(status) || payment === 'PENDIENTE')
  if (!site || !connector || isTaken || stateNow(call, connector) !== 'Libre') return result({codigoRespuesta: 4})
  const {type: plan} = planOf(user, now())
  // Plan and discount are copied into the charge, so that a plan that ends or changes meanwhile
  // does not alter the price of a charge that has begun.
  const charge: Charge = {
    id: transaccionId,
    fingerprint,
    site,
    connector,
    at: now(),
    status: 'INICIO',
    // Companies are billed later.
    payment: plan === 'EMPRESA' ? 'NO_COBRADO' : 'INICIO',
    formId: idFormapago,
    plan,
    discount: discountOf(user, now()),
    tries: 0,
  }
  user.charges.unshift(charge)
  const {chargerTrouble: trouble} = world
  // The fault is used up here, so it hits a single charge.
  world.chargerTrouble = undefined
  // The charger fails before `begunAt` is set, so the charge lasts 0 seconds and has no energy.
  if (trouble === 'fails') world.clock.after(chargerSeconds, () => fail(world, charge))
  else if (trouble === 'stays silent') {
    // The app sees the charger being asked until the silence has lasted 120 seconds.
    charge.status = 'CONSULTA_INICIO'
    world.clock.after(maxSilenceSeconds, () => fail(world, charge))
  } else {
    world.clock.after(chargerSeconds, () => {
      // Time and energy count from this moment, 5 seconds after the order, not from the order
      // itself.
      Object.assign(charge, {status: 'CARGANDO', begunAt: world.clock.now()})
      tellOnHome(world, user, charge)
    })
    // The fault strikes after 15 seconds of charging. The status is checked only then, because the
    // user may have stopped the charge in the meantime and it must not end twice.
    if (trouble) world.clock.after(chargerSeconds + 15, () => charge.status === 'CARGANDO' && breakOff(trouble))
  }
  return result({codigoRespuesta: 5})

  function breakOff(how: typeof trouble) {
    // An unplugged cable is a regular end that has to be paid: 15 seconds at 60 kW are 0.2 kWh.
    // `close` updates the home page itself, hence the early return.
    if (how === 'is unplugged') return close(call, charge)
    if (how === 'breaks off') fail(world, charge)
    else Object.assign(charge, {status: 'CARGA_FINALIZADA', payment: 'NO_COBRADO', endedAt: now()})
    tellOnHome(world, user, charge)
  }
}

/** Shows a message on the app's home page while a charge is running or not paid. */
function tellOnHome(world: World, user: User, {id, status, payment}: Charge) {
  const tell = (title: string, message: string) =>
    tellStatus(world, user, {id: `carga-${id}`, title, text: message, url: appLink('/ambrel_cargaEnCurso')})
  // An owed charge is already closed, so without this case its message would be withdrawn like
  // that of a paid one.
  if (payment === 'PENDIENTE') tell('Tienes una carga por pagar', 'Elige otra tarjeta y reintenta el pago.')
  else if (status === 'CARGANDO') tell('Tu auto se está cargando', 'Revisa cuánto lleva.')
  else withdrawStatus(world, user, `carga-${id}`)
}

/**
 * "CONSULTA_TERMINO" does not count as over: the connector stays in use until the charger has
 * really stopped.
 */
const isOver = (status: Charge['status']) => status === 'CERRADO' || status === 'CARGA_FINALIZADA'

/**
 * Code and `evseId` must fit the same connector; a code combined with another charger's id finds
 * nothing.
 */
function findConnector(id: string, evseId: string) {
  for (const site of sites) {
    for (const charger of site.chargers) {
      const connector = charger.connectors.find(({code}, index) => {
        return String(code) === id && evseIdOf(charger, index) === evseId
      })
      if (connector) return {site, connector}
    }
  }
  return undefined
}

/** Chooses the fault of the next charge, for example {"trouble": "breaks off"}. */
function chooseTrouble({world, read}: Call) {
  const {trouble} = read({trouble: text})
  const known = troubles.find(one => one === trouble)
  // An unknown fault is answered with 400 and leaves the chosen one as it was.
  if (!known) throw new HttpError(400)
  world.chargerTrouble = known
  return {}
}

/**
 * Ends a charge at no cost, since `hasFailed` makes `costOf` return 0. It does not touch the home
 * page: a charge that fails at its start has no message there yet, and `breakOff` updates it for
 * the others.
 */
const fail = ({clock}: World, charge: Charge) =>
  void Object.assign(charge, {
    status: 'CERRADO',
    payment: 'NO_COBRADO',
    hasFailed: true,
    endedAt: clock.now(),
  } satisfies Partial<Charge>)

function getCharge({user, read, now}: UserCall) {
  const {transaccionId} = read({transaccionId: text})
  const charge = user.charges.find(({id}) => id === transaccionId)
  // A paid charge is also among the purchases under the same id. The charge goes first because it
  // knows more, such as its duration and plan; the purchase serves for older ones.
  if (charge) return result(toSession(charge, user, now()))
  const purchase = user.purchases.find(({codigoTx}) => codigoTx === transaccionId)
  return purchase ? result(toOldSession(purchase, user)) : refused('No encontramos esta carga.', '404')
}

function end(call: UserCall) {
  const {user, world} = call
  const {transaccionId} = call.read({transaccionId: text})
  const charge = user.charges.find(({id}) => id === transaccionId)
  if (!charge) return refused('No encontramos esta carga.', '404')
  // Stopping twice, or before the charge runs, does nothing. The status set below therefore keeps
  // a second request from scheduling a second `close` and with it a second payment.
  if (charge.status !== 'CARGANDO') return result({})
  charge.status = 'CONSULTA_TERMINO'
  world.clock.after(chargerSeconds, () => close(call, charge))
  return result({})
}

function close(call: UserCall, charge: Charge) {
  // `endedAt` freezes duration and energy, so it must be set before anything computes the cost.
  Object.assign(charge, {status: 'CERRADO', endedAt: call.now()})
  tellOnHome(call.world, call.user, charge)
  // A company's charge keeps the payment "NO_COBRADO" and goes straight into the history, where it
  // is marked as billed.
  if (charge.plan !== 'EMPRESA') return collect(call, charge)
  noteInHistory(call.world, call.user, charge)
}

function payAgain(call: UserCall) {
  const {idFormapago} = call.read({idFormapago: text})
  const charge = call.user.charges.find(({payment}) => payment === 'PENDIENTE')
  if (!charge) return refused('No tienes pagos pendientes.', '404')
  // An unusable payment method is turned away before it replaces the old one, and the debt stays
  // as it was.
  if (!paysElectricity(call.user, idFormapago)) return unusableForm
  charge.formId = idFormapago
  // This sets the payment to "PAGANDO" at once, so a second request in the next seconds does not
  // find this charge pending and cannot collect it twice.
  collect(call, charge)
  return result({})
}

/** Charges the payment method after a while. After a refusal the user still owes the charge. */
function collect(call: UserCall, charge: Charge) {
  const {world, user} = call
  charge.payment = 'PAGANDO'
  charge.tries++
  world.clock.after(bankSeconds, () => {
    // The charge has ended, so the time passed here no longer changes the sum. It is at least 1
    // peso, even if no energy has flowed.
    const pesos = costOf(charge, world.clock.now())
    const complaint = takePayment(call, charge.formId, {
      service: 'charging',
      id: charge.id,
      kind: 'Carga eléctrica',
      pesos,
      seller: 'ambrel',
      sellerName: 'Ambrel',
    })
    // `takePayment` returns a complaint only if it has refused. "PENDIENTE" blocks new charges in
    // `begin` until `payAgain` succeeds.
    charge.payment = complaint ? 'PENDIENTE' : 'PAGADO'
    tellOnHome(world, user, charge)
    // Refused attempts leave no trace in the history, so a charge gets its receipt once, however
    // many `tries` it took.
    if (!complaint) noteInHistory(world, user, charge)
  })
}

function noteInHistory({clock}: World, user: User, charge: Charge) {
  const {id, site, connector, discount, at, formId, plan} = charge
  const form = paymentFormOf(user, formId)
  const now = clock.now()
  // The line holds the full price and the coupon the difference to the cost, so that both add up
  // to what was paid: 8.24 kWh at 299 pesos make 2464, and a coupon of 495 leaves 1969. The date
  // is that of the request, as in `toSession`.
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'AMBREL',
    tipoOrigen: 'EDS',
    place: `Ambrel ${site.name}`,
    at,
    points: 0,
    isBilled: plan === 'EMPRESA',
    card: {name: form?.descripcion_3 ?? '', digits: form?.descripcion_2 ?? ''},
    lines: [
      {
        code: `EV${connector.kilowatts}`,
        name: 'Carga eléctrica',
        group: 'ELECTROMOVILIDAD',
        unit: 'kWh',
        quantity: energyOf(charge, now),
        price: connector.price,
      },
    ],
    coupons: discount
      ? [
          {
            id: plan,
            name: `Dscto por ${plan === 'PROMOCION' ? 'promoción' : 'suscripción'}`,
            value: fullPriceOf(charge, now) - costOf(charge, now),
          },
        ]
      : [],
  })
}

function getUser({user, now}: UserCall) {
  // A user without charges is reported as having a closed and paid one, so the app finds nothing
  // to continue or to pay.
  const [last] = user.charges
  const {state, type, formId, endsAt} = planOf(user, now())
  return result({
    fechaTransaccion: last?.at ?? 0,
    estadoTransaccion: last?.status ?? 'CERRADO',
    estadoPago: last?.payment ?? 'PAGADO',
    fechaActualizacion: last?.at ?? 0,
    suscripcionEstado: state,
    transaccionId: last?.id ?? '',
    tipoPlan: type,
    idPagoSuscripcion: formId,
    expiracionPlan: endsAt ? dayAndTime(endsAt)[0] : '',
    url_TC: link('/resources/terminos/ambrel.html'),
  })
}
