import {flag, list, map, or, record, text, whole, type Read} from '@/values/records'
import {withThousandsDots} from '@/values/thousands'
import {paymentFormOf, registerPaymentForm, takeRegisteredPayment} from '../payments'
import {HttpError, refused, result} from '../server/answers'
import {day} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'

const consent = record({version: whole, tipo: text})

/** What a group of malls has decided of a car. */
type Permission = 'OK' | 'INICIO' | 'NO_ACEPTADA' | 'NOK' | 'ELIMINANDO' | 'ELIMINADA'

interface Car {
  plate: string
  alias: string
  permissions: Record<string, Permission>
  /** In which mall it stands, and since when. */
  parked?: {mall: string; since: number}
  /** Which malls have forgotten it, once it is to go. */
  leaving?: Record<string, Permission>
  /** A mall has: it only still tells which. */
  isGone?: boolean
}

interface Payment {
  mall: string
  plate: string
  amount: number
  discount?: number
  at: number
  /** When the car drove out, where that was not paid at once. */
  leftAt?: number
  /** The card, as the receipt shows it. */
  card: {name: string; digits: string}
}

/** A stay that could not be charged. */
interface Debt {
  id: string
  mall: string
  plate: string
  amount: number
  /** When the car drove out. */
  at: number
}

interface Parking {
  cars: Car[]
  paymentFormId: string
  payments: Payment[]
  debts: Debt[]
  /** Partners whose terms they have accepted since. */
  partners: string[]
  /** Privacy policies that they have agreed to. */
  consents: Read<typeof consent>[]
}

declare module '../server/users' {
  interface User {
    /** Nothing before they have accepted the terms. */
    parking: Parking | undefined
  }
}

const malls = ['Mall Plaza', 'Mall del Centro', 'Mall Marina', 'Mall Curicó']
/** Malls that share their barriers, by the key that the app sends. */
const groups: Record<string, string[]> = {
  mallplaza: ['Mall Plaza'],
  pasco: ['Mall del Centro', 'Mall Marina'],
  curico: ['Mall Curicó'],
}
/** Joined last: everybody accepts its terms by themselves. */
const newest = {mall: 'Mall Curicó', group: 'curico'}
const earlierMalls = malls.filter(mall => mall !== newest.mall)
const mallCodes: Record<string, string> = {
  'Mall Plaza': 'mallPlaza',
  'Mall del Centro': 'MallCentro',
  'Mall Marina': 'MallMarina',
  'Mall Curicó': 'MallCurico',
}
const logos: Record<string, string> = {
  'Mall Plaza': 'shopping_bag',
  'Mall del Centro': 'building_2',
  'Mall Marina': 'sailboat',
  'Mall Curicó': 'grape',
}
const logoOf = (mall: string) => link(`/resources/empresas/${logos[mall] ?? 'square_parking'}.svg`)
const pesosPerMinute = 30
const minute = 60 * 1000
const mostCars = 5
/** Seconds that malls take to change a permission. */
const decisionTime = 4

/** A plate that another app holds. */
const heldByOtherApp = 'ZZZZ99'
const plateForm = /^([A-Z]{4}\d{2}|[A-Z]{2}\d{4})$/
/** Malls let cars in whose plates end so, but never forget them. */
const kept = '16'
/** How malls decide of plates with these last digits. */
const stubborn: Record<string, Partial<Car['permissions']>> = {
  '13': {pasco: 'NOK'},
  '14': {mallplaza: 'INICIO'},
  '15': {mallplaza: 'NOK', pasco: 'NOK', curico: 'NOK'},
}

const everywhere = (): Car['permissions'] => ({mallplaza: 'OK', pasco: 'OK', curico: 'NO_ACEPTADA'})

const consentDocument = (tipo: string, mall: string) => ({
  version: 1,
  link: link(`/resources/terminos/estacionamiento.html`),
  tipo,
  descripcion: mall,
})

const parking: Feature = {
  open: {'POST local parking': driveInOrOut},
  channels: {
    'telefono/personas/pagoserviciosinput': {
      parking_usuario_get: tellUser,
      parking_usuario_post: register,
      parking_usuario_patch: takeConsents,
      parking_usuariometodopago_patch: changePaymentForm,
      parking_usuario_estadia: call => result({patentes: carsOf(call).filter(({actividad}) => actividad)}),
      parking_deuda_get: tellDebts,
      parking_usuario_pagomanual: payDebt,
      parking_patente_get: tellCar,
      parking_patente_post: changeCar,
      parking_patente_delete: removeCar,
    },
  },
  newUser: () => ({parking: undefined}),
  seed({people: {ana, bruno, carla}, clock}) {
    const now = clock.now()
    const usual = (): Parking => ({
      cars: [],
      paymentFormId: '',
      payments: [],
      debts: [],
      partners: [],
      consents: [],
    })
    const visa = {name: 'Visa', digits: '6623'}
    ana.parking = {
      ...usual(),
      paymentFormId: 'tarjeta-ana-1',
      cars: [
        {
          plate: 'KLBC42',
          alias: 'Mi auto',
          permissions: everywhere(),
          parked: {mall: 'Mall Plaza', since: now - 95 * minute},
        },
        {plate: 'RSTV18', alias: 'La camioneta', permissions: everywhere()},
      ],
      payments: [
        {mall: 'Mall Plaza', plate: 'KLBC42', amount: 2700, at: now - 2 * 3_600_000, card: visa},
        {mall: 'Mall Curicó', plate: 'KLBC42', amount: 1500, discount: 600, at: now - day, card: visa},
        {mall: 'Mall Marina', plate: 'RSTV18', amount: 1850, at: now - 40 * day, card: visa},
      ],
    }
    bruno.parking = {
      ...usual(),
      paymentFormId: 'tarjeta-bruno-1',
      cars: [{plate: 'GHJK77', alias: 'El rojo', permissions: everywhere()}],
      debts: [{id: 'deuda-bruno', mall: 'Mall del Centro', plate: 'GHJK77', amount: 3200, at: now - 2 * day}],
    }
    carla.parking = {
      ...usual(),
      cars: [{plate: 'PQRS05', alias: 'Mi auto', permissions: everywhere()}],
      debts: [
        {id: 'deuda-carla-1', mall: 'Mall Plaza', plate: 'PQRS05', amount: 1500, at: now - 3 * day},
        {id: 'deuda-carla-2', mall: 'Mall Marina', plate: 'PQRS05', amount: 2400, at: now - 5 * day},
      ],
    }
  },
}

export default parking

/** Date and time in one text, as this channel writes them. */
const moment = (at: number) => new Date(at).toISOString()
const hours = (minutes: number) => `${Math.floor(minutes / 60)}:${String(Math.floor(minutes % 60)).padStart(2, '0')}`

function tellUser({user, ...call}: UserCall) {
  const {parking} = user
  if (!parking) {
    return result({
      codigo_respuesta: 3,
      TyC: earlierMalls.map(mall => consentDocument('TyC', mall)),
      PoliticaPrivacidad: earlierMalls.map(mall => consentDocument('PoliticaPrivacidad', mall)),
    })
  }
  return result({
    codigo_respuesta: 1,
    tipoFormaPago: paymentFormOf(user, parking.paymentFormId)?.TipoFormaPago ?? '',
    idFormaPago: parking.paymentFormId,
    estacionamientoActivo: parking.cars.filter(({parked}) => parked).length,
    patentes: carsOf({user: {parking}, now: call.now}),
    transacciones: parking.payments.map(toTransaction),
    TyC: [],
    PoliticaPrivacidad: [],
    banners: parking.partners.includes(newest.mall)
      ? []
      : [
          {
            id: 'alianza-1',
            mall: newest.mall,
            imagen: logoOf(newest.mall),
            TyC: consentDocument('TyC', newest.mall),
            PoliticaPrivacidad: consentDocument('PoliticaPrivacidad', newest.mall),
          },
        ],
  })
}

const carsOf = ({user: {parking}, now}: {user: Pick<UserCall['user'], 'parking'>; now: () => number}) =>
  (parking?.cars ?? []).filter(({isGone}) => !isGone).map(car => toPlate(car, now()))

/** What malls say of a car that goes counts as long as one is at it, and for who asks how far that is. */
function toPlate({plate, alias, parked, permissions, leaving = {}}: Car, now: number, asksForEnd = false) {
  const isLeaving = asksForEnd || Object.values(leaving).includes('ELIMINANDO')
  const minutes = parked ? Math.floor((now - parked.since) / minute) : 0
  const actividad = parked && {
    tiempo: hours(minutes),
    montoActual: minutes * pesosPerMinute,
    nombre_mall: parked.mall,
    descuentos: [],
    tipo: 'estadia',
    imagen: logoOf(parked.mall),
  }
  return {
    patente: plate,
    aliasPatente: alias,
    ...(actividad && {actividad}),
    malls: Object.entries(isLeaving ? leaving : permissions).map(([tipo, estado]) => ({
      tipo,
      estado,
      nombre: tipo,
      descripcion:
        estado === 'NOK'
          ? `El mall no pudo ${isLeaving ? 'eliminar' : 'habilitar'} tu patente. Inténtalo más tarde.`
          : '',
      imagen: (groups[tipo] ?? []).map(nombre => ({nombre, link: logoOf(nombre)})),
    })),
  }
}

const toTransaction = ({mall, plate, amount, discount = 0, at, leftAt = at, card}: Payment) => {
  const minutes = (amount + discount) / pesosPerMinute
  return {
    descuentos: discount ? [{type: 'Descuento Orvel', amount: discount, currency: 'CLP'}] : [],
    fechaEntrada: moment(leftAt - minutes * minute),
    fechaSalida: moment(leftAt),
    fechaTrx: moment(at),
    tiempo_estacionado: hours(minutes),
    patente: plate,
    parking: mallCodes[mall] ?? mall,
    nombre_mall: mall,
    codigo_mall: mallCodes[mall] ?? mall,
    subtotal: amount + discount,
    amount,
    idFormaPago: '',
    tipo_forma_pago: 'ONECLICK',
    tipo_tarjeta: card.name,
    ultimos4Digitos: card.digits,
  }
}

function tellDebts({user}: UserCall) {
  const debts = user.parking?.debts ?? []
  if (!debts.length) return result({codigo_respuesta: 1})
  return result({
    codigo_respuesta: 2,
    deudas: debts.map(({id, mall, amount, at}) => ({
      fecha: moment(at - (amount / pesosPerMinute) * minute),
      fechaSalida: moment(at),
      nombreMall: mall,
      monto: amount,
      tipo: id,
    })),
    monto_total: debts.reduce((sum, {amount}) => sum + amount, 0),
  })
}

/** Codes of the answer: 1 paid, 3 try again, 5 pay with something else. */
function payDebt(call: UserCall) {
  const {user} = call
  const {tipo} = call.read({tipo: text})
  const {parking} = user
  const debt = parking?.debts.find(({id}) => id === tipo)
  if (!parking || !debt) return answer(3, 'No encontramos este cobro', 'Puede que ya esté pagado. Actualiza la página.')
  const complaint = charge(call, parking, debt)
  if (complaint) return answer(5, 'No pudimos procesar tu pago', complaint)
  parking.debts = parking.debts.filter(one => one !== debt)
  return answer(1, 'Pago aprobado')
}

/** Takes the money for a stay, or says why not. */
function charge(call: Pick<UserCall, 'world' | 'user'>, {paymentFormId, payments}: Parking, stay: Debt) {
  const {id, mall, plate, amount, at: leftAt} = stay
  const {clock, outbox} = call.world
  const complaint = takeRegisteredPayment(call, paymentFormId, {
    service: 'parking',
    id,
    kind: 'Estacionamiento',
    pesos: amount,
    seller: 'estacionamiento',
    sellerName: mall,
  })
  if (complaint) return complaint
  const form = paymentFormOf(call.user, paymentFormId)
  const card = {name: form?.descripcion_3 ?? '', digits: form?.descripcion_2 ?? ''}
  payments.unshift({mall, plate, amount, at: clock.now(), leftAt, card})
  const text = `Comprobante ${id}: pagaste $${withThousandsDots(amount)} por estacionar ${plate} en ${mall}.`
  outbox.send({via: 'mail', to: call.user.mail, text})
  return undefined
}

/** {"phone": 56911111111, "plate": "RSTV18", "mall": "Mall Marina"}: without a mall it leaves the one where it is. */
function driveInOrOut({world, read, now}: Call) {
  const {phone, plate, mall} = read({phone: whole, plate: text, mall: or(text, '')})
  const user = world.users.withPhone(phone)
  const car = user && findCar(user, plate)
  if (!user?.parking || !car) throw new HttpError(404)
  const {parked} = car
  car.parked = mall ? {mall, since: now()} : undefined
  if (mall || !parked) return {}
  const amount = Math.max(1, Math.floor((now() - parked.since) / minute)) * pesosPerMinute
  const stay: Debt = {id: `estadia-${plate}-${parked.since}`, mall: parked.mall, plate, amount, at: now()}
  if (charge({world, user}, user.parking, stay)) user.parking.debts.push(stay)
  return {}
}

/** The code stands inside, the reason outside and the detail inside. */
const answer = (codigo_respuesta: number, user_message = '', detail = '') => ({
  statusCode: '200',
  data: {status_code: '200', user_message, data: {codigo_respuesta, user_message: detail}},
})

const paymentChoice = {idFormaPago: or(text, ''), data_billetera: or(map, undefined)}

function register(call: UserCall) {
  const {user} = call
  const {idFormaPago, data_billetera, TyC, PoliticaPrivacidad} = call.read({
    ...paymentChoice,
    TyC: or(list(consent), []),
    PoliticaPrivacidad: or(list(consent), []),
  })
  if (TyC.length < earlierMalls.length) return answer(4, 'Debes aceptar todos los términos y condiciones.')
  const complaint = idFormaPago && registerPaymentForm(call, 'parking', idFormaPago, data_billetera)
  if (complaint) return refused(complaint, '400')
  user.parking ??= {cars: [], paymentFormId: '', payments: [], debts: [], partners: [], consents: []}
  user.parking.paymentFormId = idFormaPago
  user.parking.consents = PoliticaPrivacidad
  return answer(1)
}

function changePaymentForm(call: UserCall) {
  const {idFormaPago, data_billetera} = call.read(paymentChoice)
  const {parking} = call.user
  const complaint = registerPaymentForm(call, 'parking', idFormaPago, data_billetera)
  if (!parking || complaint) return refused(complaint ?? '', '400')
  parking.paymentFormId = idFormaPago
  return answer(1)
}

/** Whoever sends this has accepted the newest partner's terms; its privacy policy is left to them. */
function takeConsents({user: {parking}, world, read}: UserCall) {
  const {PoliticaPrivacidad} = read({PoliticaPrivacidad: or(list(consent), [])})
  parking?.partners.push(newest.mall)
  parking?.consents.push(...PoliticaPrivacidad)
  for (const car of parking?.cars ?? []) decide(world, car, {[newest.group]: 'OK'})
  return answer(1)
}

const findCar = ({parking}: User, plate: string) => parking?.cars.find(car => car.plate === plate && !car.isGone)

function tellCar({user, read, now}: UserCall) {
  const {patente, tipo} = read({patente: text, tipo: or(text, '')})
  const car = user.parking?.cars.find(({plate}) => plate === patente)
  return result({codigo_respuesta: 1, patente: car && toPlate(car, now(), tipo === 'eliminacion')})
}

function changeCar(call: UserCall) {
  const {user, world, read} = call
  const {tipo, patente} = read({tipo: text, patente: text})
  const plate = patente.toUpperCase()
  if (tipo === 'patente_post') return addCar(call, plate)
  const car = findCar(user, patente)
  if (!car) return refused('No encontramos este auto.', '404')
  if (tipo === 'alias_patch') {
    car.alias = read({aliasPatente: text}).aliasPatente
    return answer(1)
  }
  for (const [key, isPermitted] of Object.entries(read({mall: map}).mall)) {
    const permission = Object.hasOwn(car.permissions, key) && car.permissions[key]
    // Its terms come first.
    if (permission && permission !== 'NO_ACEPTADA') decide(world, car, {[key]: flag(isPermitted) ? 'OK' : 'ELIMINADA'})
  }
  return answer(1)
}

const habitOf = ({plate}: Car, key: string) => stubborn[plate.slice(-2)]?.[key]

/** Malls change a permission after a while. */
function decide({clock}: World, car: Car, wanted: Car['permissions']) {
  for (const key of Object.keys(wanted)) car.permissions[key] = 'INICIO'
  const decided = Object.keys(wanted).map(key => [key, habitOf(car, key) ?? wanted[key]])
  clock.after(decisionTime, () => void Object.assign(car.permissions, Object.fromEntries(decided)))
}

/** Codes of the answer: 1 added, 2 somebody else has it, 3 another app does, 4 too many, 5 they have it already. */
function addCar({user, world, read}: UserCall, plate: string) {
  const {parking} = user
  if (!parking) return refused('Primero acepta los términos y condiciones.', '400')
  if (!plateForm.test(plate)) return refused('Esta patente es inválida.', '400')
  parking.cars = parking.cars.filter(({isGone, plate: other}) => !isGone || other !== plate)
  if (findCar(user, plate)) return answer(5)
  if (parking.cars.filter(({isGone}) => !isGone).length >= mostCars) return answer(4)
  if (plate === heldByOtherApp) return answer(3)
  if (world.users.all().some(other => other.parking?.cars.some(car => car.plate === plate && !car.isGone)))
    return answer(2)
  const car: Car = {plate, alias: read({aliasPatente: text}).aliasPatente, permissions: everywhere()}
  const hasAccepted = parking.partners.includes(newest.mall)
  decide(world, car, {mallplaza: 'OK', pasco: 'OK', ...(hasAccepted && {[newest.group]: 'OK'})})
  parking.cars.push(car)
  const {data, ...outer} = answer(1, 'Tu auto ha sido registrado')
  return {...outer, data: {...data, data: {...data.data, malls_habilitados: ['mallplaza', 'pasco']}}}
}

/**
 * Each mall forgets the car, and tells that it has with "OK"; one that has not let it in has nothing to forget. A car
 * that no mall lets go stays as it was.
 */
function removeCar({user, world, read}: UserCall) {
  const car = findCar(user, read({patente: text}).patente)
  if (!car) return answer(2, '', 'No encontramos este auto.')
  const tell = (answer: (key: string) => Permission) => {
    car.leaving = Object.fromEntries(Object.keys(car.permissions).map(key => [key, answer(key)]))
  }
  tell(() => 'ELIMINANDO')
  world.clock.after(decisionTime, () => {
    const isKept = car.plate.endsWith(kept) && Object.values(car.permissions).includes('OK')
    tell(key => (isKept ? 'NOK' : car.permissions[key] === 'INICIO' ? 'ELIMINANDO' : 'OK'))
    car.isGone = Object.values(car.leaving!).includes('OK')
  })
  return answer(1, '', 'Tu auto ha sido eliminado')
}
