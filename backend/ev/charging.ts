import {formatDate} from '../../src/values/dates'
import {list, text} from '../../src/values/records'
import {paymentFormOf, takePayment} from '../payments'
import type {Purchase} from '../payments/purchases'
import {HttpError, refused, result} from '../server/answers'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {stateOf} from '../stations/connectorStates'
import {sites, type Charger, type Connector, type Site} from '../stations/sites'
import {discountOf, paysElectricity, unusableForm} from './plan'

/** A car at a charger, from the tap on "Iniciar carga" until it is paid. */
interface Charge {
  id: string
  site: Site
  connector: Connector
  at: number
  /** When current began to flow, and when it ended. */
  begunAt?: number
  endedAt?: number
  status: 'INICIO' | 'CONSULTA_INICIO' | 'CARGANDO' | 'CONSULTA_TERMINO' | 'CERRADO'
  /** "NO_COBRADO": the charger has failed, and nobody pays. */
  payment: 'INICIO' | 'PAGANDO' | 'PAGADO' | 'PENDIENTE' | 'NO_COBRADO'
  formId: string
  discount: number
  /** Which try to pay it is. */
  tries: number
}

declare module '../server/users' {
  interface User {
    charges: Charge[]
  }
}

const troubles = ['fails', 'stays silent', 'breaks off'] as const

declare module '../server/world' {
  interface World {
    /** What the next charge meets. */
    chargerTrouble?: (typeof troubles)[number]
  }
}

const channel = 'telefono/personas/ambrelinput'

export const charging: Feature = {
  open: {'POST local charger': chooseTrouble},
  channels: {
    [channel]: {
      telefono_consultaqr_get: tellCharger,
      telefono_inicio_post: begin,
      telefono_consulta_get: tellCharge,
      telefono_detener_post: end,
      telefono_postpago_post: payAgain,
      telefono_usuarioconsulta_get: tellUser,
    },
  },
  newUser: () => ({charges: []}),
}

/** What stands on the charger, as a QR code: "E-60001-1". */
const codeOf = ({id}: Charger) => id.replace('AMB', 'E')

const states = {Libre: 'DISPONIBLE', 'En uso': 'USO', Inactivo: 'MANTENCION'}
const kinds: Record<number, string> = {1: 'CCS 2', 2: 'CHAdeMO', 6: 'Tipo 2', 7: 'Socket Tipo 2'}

function tellCharger({read, now, user}: UserCall) {
  const {codigoQr} = read({codigoQr: list(text)})
  const found = findCharger(codigoQr[0] ?? '')
  if (!found) return refused('No encontramos este cargador.', '404')
  const {site, charger} = found
  const connectors = charger.connectors.map((connector, index) => ({
    estandar: connector.name,
    tipoAlimentacion: connector.kilowatts >= 50 ? 'RAPIDO' : 'LENTO',
    energiaMax: connector.kilowatts,
    direccion: site.address,
    estadoCarga: states[stateOf(connector, now())],
    formato: connector.hasCable ? 'CABLE' : 'SOCKET',
    precio: `$${connector.price - discountOf(user)}/kWh`,
    conectorId: String(connector.code),
    evseId: `${charger.id}*${index + 1}`,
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
  return result([connectors])
}

function findCharger(code: string) {
  for (const site of sites) {
    const charger = site.chargers.find(one => codeOf(one) === code.trim().toUpperCase())
    if (charger) return {site, charger}
  }
  return undefined
}

/** Seconds that a charger needs to begin and to end. */
const chargerTime = 5
const bankTime = 4
/** How long a charger that says nothing is asked again. */
const patience = 120

/** Code 5 tells that the charger has been asked to begin; a charge that is known is not begun again. */
function begin({user, world, read, now}: UserCall) {
  const {transaccionId, conectorId, idFormapago} = read({transaccionId: text, conectorId: text, idFormapago: text})
  if (user.charges.some(({id}) => id === transaccionId)) return result({codigoRespuesta: 5})
  if (!paysElectricity(user, idFormapago)) return unusableForm
  const site = sites.find(one => one.chargers.some(({connectors}) => connectors.some(isAsked)))
  const connector = site?.chargers.flatMap(({connectors}) => connectors).find(isAsked)
  const isTaken = user.charges.some(({status}) => status !== 'CERRADO')
  if (!site || !connector || isTaken || stateOf(connector, now()) !== 'Libre') return result({codigoRespuesta: 4})
  const charge: Charge = {
    id: transaccionId,
    site,
    connector,
    at: now(),
    status: 'INICIO',
    payment: 'INICIO',
    formId: idFormapago,
    discount: discountOf(user),
    tries: 0,
  }
  user.charges.unshift(charge)
  const {chargerTrouble: trouble} = world
  world.chargerTrouble = undefined
  if (trouble === 'fails') world.clock.after(chargerTime, () => fail(world, charge))
  else if (trouble === 'stays silent') {
    charge.status = 'CONSULTA_INICIO'
    world.clock.after(patience, () => fail(world, charge))
  } else {
    world.clock.after(chargerTime, () => Object.assign(charge, {status: 'CARGANDO', begunAt: world.clock.now()}))
    if (trouble) world.clock.after(chargerTime + 15, () => charge.status === 'CARGANDO' && fail(world, charge))
  }
  return result({codigoRespuesta: 5})

  function isAsked({code}: Connector) {
    return String(code) === conectorId
  }
}

/** {"trouble": "breaks off"} */
function chooseTrouble({world, read}: Call) {
  const {trouble} = read({trouble: text})
  const known = troubles.find(one => one === trouble)
  if (!known) throw new HttpError(400)
  world.chargerTrouble = known
  return {}
}

const fail = ({clock}: World, charge: Charge) =>
  void Object.assign(charge, {status: 'CERRADO', payment: 'NO_COBRADO', endedAt: clock.now()} satisfies Partial<Charge>)

const secondsOf = ({begunAt, endedAt}: Charge, now: number) =>
  begunAt ? Math.floor(((endedAt ?? now) - begunAt) / 1000) : 0

/** Cars take less than the charger could give. */
const energyOf = (charge: Charge, now: number) => (charge.connector.kilowatts * 0.8 * secondsOf(charge, now)) / 3600

const costOf = (charge: Charge, now: number) =>
  charge.payment === 'NO_COBRADO'
    ? 0
    : Math.max(charge.endedAt ? 1 : 0, Math.round(energyOf(charge, now) * (charge.connector.price - charge.discount)))

function tellCharge({user, read, now}: UserCall) {
  const {transaccionId} = read({transaccionId: text})
  const charge = user.charges.find(({id}) => id === transaccionId)
  if (charge) return result(toSession(charge, user, now()))
  const purchase = user.purchases.find(({codigoTx}) => codigoTx === transaccionId)
  return purchase ? result(toOldSession(purchase, user)) : refused('No encontramos esta carga.', '404')
}

const moment = (at: number) => `${formatDate(new Date(at)).replace(' ', ' a las ')} horas`

function toSession(charge: Charge, user: User, now: number) {
  const {connector, site, status, payment, discount, at} = charge
  const energy = energyOf(charge, now)
  return {
    ventaTotal: Math.round(energy * connector.price),
    tipoAlimentacion: connector.kilowatts >= 50 ? 'RAPIDO' : 'LENTO',
    kwh: energy.toFixed(2),
    deltaTiempo: secondsOf(charge, now),
    estado: status,
    estadoPago: payment,
    periodosCarga_porcentaje: Math.min(100, Math.round(38 + (energy / 60) * 100)),
    energiaMax: connector.kilowatts,
    tipoPlan: user.evPlan.type,
    tipoPlanTrx: discount ? 'SUSCRIPCION' : 'BASICO',
    direccion: site.address,
    fechaCreacion: moment(at),
    precio: `$${connector.price}/kWh`,
    estadoCierre: status !== 'CERRADO' ? '' : payment === 'NO_COBRADO' ? 'NOK' : 'OK',
    tiempoTotalCarga: secondsOf(charge, now),
    estandar: connector.name,
    descuento: discount,
    descuentoTotal: Math.round(energy * discount),
    tipoOrigen: 'EDS',
    codigoEmpresa: 'AMBREL',
    costoTotal: costOf(charge, now),
    mensaje: '',
  }
}

/** Of a charge before this one, which stands only in the history. */
function toOldSession({place, at, lines: [line]}: Purchase, user: User) {
  const {quantity = 0, price = 0} = line ?? {}
  const cost = Math.round(quantity * price)
  return {
    ventaTotal: cost,
    tipoAlimentacion: 'RAPIDO',
    kwh: String(quantity),
    deltaTiempo: 1800,
    estado: 'CERRADO',
    estadoPago: 'PAGADO',
    periodosCarga_porcentaje: 80,
    energiaMax: 50,
    tipoPlan: user.evPlan.type,
    tipoPlanTrx: 'BASICO',
    direccion: place,
    fechaCreacion: moment(at),
    precio: `$${price}/kWh`,
    estadoCierre: 'OK',
    tiempoTotalCarga: 1800,
    estandar: 'CCS2',
    descuento: 0,
    descuentoTotal: 0,
    tipoOrigen: 'EDS',
    codigoEmpresa: 'AMBREL',
    costoTotal: cost,
    mensaje: '',
  }
}

function end(call: UserCall) {
  const {user, world} = call
  const {transaccionId} = call.read({transaccionId: text})
  const charge = user.charges.find(({id}) => id === transaccionId)
  if (!charge) return refused('No encontramos esta carga.', '404')
  if (charge.status !== 'CARGANDO') return result({})
  charge.status = 'CONSULTA_TERMINO'
  world.clock.after(chargerTime, () => {
    Object.assign(charge, {status: 'CERRADO', endedAt: world.clock.now()})
    collect(call, charge)
  })
  return result({})
}

function payAgain(call: UserCall) {
  const {idFormapago} = call.read({idFormapago: text})
  const charge = call.user.charges.find(({payment}) => payment === 'PENDIENTE')
  if (!charge) return refused('No tienes pagos pendientes.', '404')
  if (!paysElectricity(call.user, idFormapago)) return unusableForm
  charge.formId = idFormapago
  collect(call, charge)
  return result({})
}

/** The bank takes its time, and may say no: then the charge stays to be paid. */
function collect(call: UserCall, charge: Charge) {
  const {world, user} = call
  charge.payment = 'PAGANDO'
  charge.tries++
  world.clock.after(bankTime, () => {
    const pesos = costOf(charge, world.clock.now())
    const sale = {service: 'charging' as const, id: charge.id, kind: 'Carga eléctrica', pesos, seller: 'ambrel'}
    const complaint = takePayment(call, charge.formId, sale)
    charge.payment = complaint ? 'PENDIENTE' : 'PAGADO'
    if (!complaint) noteInHistory(world, user, charge)
  })
}

function noteInHistory(world: World, user: User, charge: Charge) {
  const {id, site, connector, discount, endedAt = 0, formId} = charge
  const form = paymentFormOf(user, formId)
  user.purchases.unshift({
    codigoTx: id,
    codigoEmpresa: 'AMBREL',
    tipoOrigen: 'EDS',
    place: `Ambrel ${site.name}`,
    at: endedAt,
    points: 0,
    card: {name: form?.descripcion_3 ?? '', digits: form?.descripcion_2 ?? ''},
    lines: [
      {
        code: `EV${connector.kilowatts}`,
        name: 'Carga eléctrica',
        group: 'ELECTROMOVILIDAD',
        unit: 'kWh',
        quantity: Number(energyOf(charge, world.clock.now()).toFixed(2)),
        price: connector.price - discount,
      },
    ],
  })
}

function tellUser({user}: UserCall) {
  const [last] = user.charges
  return result({
    fechaTransaccion: last?.at ?? 0,
    estadoTransaccion: last?.status ?? 'CERRADO',
    estadoPago: last?.payment ?? 'PAGADO',
    fechaActualizacion: last?.at ?? 0,
    suscripcionEstado: user.evPlan.state,
    transaccionId: last?.id ?? '',
    tipoPlan: user.evPlan.type,
    idPagoSuscripcion: user.evPlan.formId,
    expiracionPlan: user.evPlan.validUntil,
    url_TC: link('/resources/terminos/ambrel.html'),
  })
}
