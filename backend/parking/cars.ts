import {flag, map, or, text, whole} from '@/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Call, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {answer} from './answer'
import {groups, logoOf, newest} from './malls'
import {charge, hours, minute, pesosPerMinute, type Debt} from './stays'

/** A car's permission at a group of malls. */
type Permission = 'OK' | 'INICIO' | 'NO_ACEPTADA' | 'NOK' | 'ELIMINANDO' | 'ELIMINADA'

export interface Car {
  plate: string
  alias: string
  permissions: Record<string, Permission>
  /** The mall in which the car is parked, and since when. */
  parked?: {mall: string; since: number}
  /** Progress of a deletion, by group of malls. */
  leaving?: Record<string, Permission>
  /** The car was deleted, and is kept only because the app still queries the progress of the deletion. */
  isGone?: boolean
}

const maxCars = 5
/** Seconds that malls take to change a permission. */
const decisionTime = 4

/** A plate that is registered in another app. */
const heldByOtherApp = 'ZZZZ99'
const plateForm = /^([A-Z]{4}\d{2}|[A-Z]{2}\d{4})$/
/** Cars whose plates end with these digits can't be deleted. */
const undeletable = '16'
/** Decisions of the malls for plates with these last digits. */
const decisionsByPlate: Record<string, Partial<Car['permissions']>> = {
  '13': {pasco: 'NOK'},
  '14': {mallplaza: 'INICIO'},
  '15': {mallplaza: 'NOK', pasco: 'NOK', curico: 'NOK'},
}

export const everywhere = (): Car['permissions'] => ({mallplaza: 'OK', pasco: 'OK', curico: 'NO_ACEPTADA'})

export const carsOf = ({user: {parking}, now}: {user: Pick<UserCall['user'], 'parking'>; now: () => number}) =>
  (parking?.cars ?? []).filter(({isGone}) => !isGone).map(car => toPlate(car, now()))

/**
 * Returns a car's record. For each mall it contains the permission, or the progress of the deletion while that is running
 * or with `asksForEnd`.
 */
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
    // The user has to accept the mall's terms first.
    if (permission && permission !== 'NO_ACEPTADA') decide(world, car, {[key]: flag(isPermitted) ? 'OK' : 'ELIMINADA'})
  }
  return answer(1)
}

const decisionOf = ({plate}: Car, key: string) => decisionsByPlate[plate.slice(-2)]?.[key]

/** Changes a car's permissions. They are pending for a few seconds, because the malls decide. */
export function decide({clock}: World, car: Car, wanted: Car['permissions']) {
  for (const key of Object.keys(wanted)) car.permissions[key] = 'INICIO'
  const decided = Object.keys(wanted).map(key => [key, decisionOf(car, key) ?? wanted[key]])
  clock.after(decisionTime, () => void Object.assign(car.permissions, Object.fromEntries(decided)))
}

/** Codes of the response: 1 added, 2 registered by another user, 3 in another app, 4 too many cars, 5 already added. */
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
 * Deletes a car at each mall, which reports "OK" when it is done. A car stays as it was if no mall deletes it.
 */
export function removeCar({user, world, read}: UserCall) {
  const car = findCar(user, read({patente: text}).patente)
  if (!car) return answer(2, '', 'No encontramos este auto.')
  const tell = (answer: (key: string) => Permission) => {
    car.leaving = Object.fromEntries(Object.keys(car.permissions).map(key => [key, answer(key)]))
  }
  tell(() => 'ELIMINANDO')
  world.clock.after(decisionTime, () => {
    const isKept = car.plate.endsWith(undeletable) && Object.values(car.permissions).includes('OK')
    tell(key => (isKept ? 'NOK' : car.permissions[key] === 'INICIO' ? 'ELIMINANDO' : 'OK'))
    car.isGone = Object.values(car.leaving!).includes('OK')
  })
  return answer(1, '', 'Tu auto ha sido eliminado')
}

/** Reads {"phone": 56911111111, "plate": "RSTV18", "mall": "Mall Marina"}. Without a mall the car drives out. */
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
