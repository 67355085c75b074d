import {flag, map, or, text, whole} from '@/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Call, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {answer} from './answer'
import {groups, logoOf, newest} from './malls'
import {charge, hours, minute, pesosPerMinute, type Debt} from './stays'

/** What a group of malls has decided of a car. */
type Permission = 'OK' | 'INICIO' | 'NO_ACEPTADA' | 'NOK' | 'ELIMINANDO' | 'ELIMINADA'

export interface Car {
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

const maxCars = 5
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

export const everywhere = (): Car['permissions'] => ({mallplaza: 'OK', pasco: 'OK', curico: 'NO_ACEPTADA'})

export const carsOf = ({user: {parking}, now}: {user: Pick<UserCall['user'], 'parking'>; now: () => number}) =>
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

const findCar = ({parking}: User, plate: string) => parking?.cars.find(car => car.plate === plate && !car.isGone)

export function getCar({user, read, now}: UserCall) {
  const {patente, tipo} = read({patente: text, tipo: or(text, '')})
  const car = user.parking?.cars.find(({plate}) => plate === patente)
  return result({codigo_respuesta: 1, patente: car && toPlate(car, now(), tipo === 'eliminacion')})
}

export function changeCar(call: UserCall) {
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
export function decide({clock}: World, car: Car, wanted: Car['permissions']) {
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
  if (parking.cars.filter(({isGone}) => !isGone).length >= maxCars) return answer(4)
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
export function removeCar({user, world, read}: UserCall) {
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

/** {"phone": 56911111111, "plate": "RSTV18", "mall": "Mall Marina"}: without a mall it leaves the one where it is. */
export function driveInOrOut({world, read, now}: Call) {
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
