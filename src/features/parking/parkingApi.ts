import {paths} from '@/network/endpoints'
import {messageOf, type Json} from '@/network/http'
import {askOperation, resultOf} from '@/network/operation'
import {
  amount,
  date,
  displayText,
  list,
  map,
  notEmpty,
  optional,
  or,
  record,
  strictList,
  text,
  textOrEmpty,
  whole,
  type DisplayText,
  type Read,
} from '@/values/records'
import type {VenueState} from '@/values/enumerations'

/** Values that the back end has left out are `undefined`. */
export type Stay = {time: string; amount: number | undefined; mall: DisplayText; imageUrl: DisplayText}

/** A mall, or a group of malls that share one permission. */
export type MallAccess = {
  /** The back end's name for the mall or group. */
  key: string
  status: VenueState
  description: DisplayText
  malls: {name: DisplayText; imageUrl: DisplayText}[]
}

export type Car = {
  /** The plate. */
  id: string
  alias: string
  stay: Stay | undefined
  /** The car may be in a car park now. Certain only once the active stays are loaded. */
  isParked: boolean
  access: MallAccess[]
}
export type Movement = {
  amount: number | undefined
  subtotal: number | undefined
  discounts: {type: DisplayText; amount: number}[]
  mall: DisplayText
  /** Decides the picture. */
  mallCode: string | undefined
  plate: string | undefined
  enteredAt: Date | undefined
  leftAt: Date | undefined
  parkedTime: string
  card: {type: DisplayText; digits: DisplayText}
  paidAt: Date
}
export type ConsentDocument = Read<typeof consentDocument>
/** A partner whose terms the user has not accepted yet. */
export type Alliance = {partner: string; imageUrl: DisplayText; terms: ConsentDocument; privacy: ConsentDocument}
export type ParkingUser = {
  /** Empty without a payment method for parking; `undefined` when unknown. */
  paymentMethodId: string | undefined
  cars: Car[]
  /** Newest first. */
  movements: Movement[] | undefined
  /** Some movements could not be read, so sums are unknown. */
  lacksMovements?: boolean
  alliances: Alliance[] | undefined
}
/** The documents that a new user has to accept first. */
export type Newcomer = {terms: ConsentDocument[]; privacy: ConsentDocument[]}
export type Debt = Read<typeof debt>
/** Code 2 means that there are debts, even if the list is missing. */
export type Debts = Read<typeof debts>

const mallStatuses: Record<string, VenueState> = {
  OK: 'ok',
  INICIO: 'pending',
  NO_ACEPTADA: 'disabled',
  NOK: 'invalid',
  ELIMINANDO: 'deleting',
}

const consentDocument = record({version: whole, link: optional(text), tipo: text, descripcion: textOrEmpty})
const stay = record({
  tiempo: or(text, ''),
  montoActual: optional(whole),
  nombre_mall: textOrEmpty,
  imagen: textOrEmpty,
})
const mall = record({
  descripcion: textOrEmpty,
  estado: text,
  nombre: textOrEmpty,
  imagen: optional(list(record({link: textOrEmpty, nombre: textOrEmpty}))),
  tipo: text,
})
const plate = record({
  aliasPatente: or(text, ''),
  patente: text,
  actividad: optional(notEmpty(stay)),
  malls: optional(list(mall)),
})
const banner = record({mall: text, imagen: textOrEmpty, TyC: consentDocument, PoliticaPrivacidad: consentDocument})
const debt = record({fechaSalida: date, nombreMall: optional(text), monto: optional(whole), tipo: text})
const movement = record({
  // All or none: if one discount were missing, the others would not add up to the total.
  descuentos: optional(strictList(record({amount, type: textOrEmpty}))),
  fechaSalida: optional(date),
  fechaEntrada: optional(date),
  fechaTrx: date,
  ultimos4Digitos: textOrEmpty,
  patente: optional(text),
  parking: optional(text),
  subtotal: optional(amount),
  amount: optional(amount),
  tipo_tarjeta: textOrEmpty,
  tiempo_estacionado: or(text, ''),
  nombre_mall: textOrEmpty,
})

const registered = record({
  idFormaPago: optional(text),
  // All or none: a missing car would look like a deleted one.
  patentes: strictList(plate),
  transacciones: optional(strictList(optional(movement))),
  // All or none: a missing partner would look like one whose terms are accepted.
  banners: optional(strictList(banner)),
})
const documents = or(strictList(consentDocument), [])
const newcomer = record({TyC: documents, PoliticaPrivacidad: documents})
export const plainAnswer = record({codigo_respuesta: optional(whole), user_message: or(text, '')})
const debts = record({codigo_respuesta: whole, deudas: optional(strictList(debt)), monto_total: optional(whole)})

const notRegistered = 3

export const fetchParkingUser = () =>
  callParking('parking_usuario_get', {versionApi: 2}, (data): ParkingUser | Newcomer => {
    if (plainAnswer(data).codigo_respuesta === notRegistered) {
      const {TyC, PoliticaPrivacidad} = newcomer(data)
      return {terms: TyC, privacy: PoliticaPrivacidad}
    }
    const {idFormaPago, patentes, transacciones, banners} = registered(data)
    const movements = transacciones?.flatMap(row => (row ? [toMovement(row)] : []))
    const lacksMovements = movements?.length !== transacciones?.length
    return {
      paymentMethodId: idFormaPago,
      cars: patentes.map(toCar),
      movements:
        lacksMovements && !movements?.length
          ? undefined
          : movements?.sort((a, b) => b.paidAt.getTime() - a.paidAt.getTime()),
      lacksMovements,
      alliances: banners?.map(({mall, imagen, TyC, PoliticaPrivacidad}) => ({
        partner: mall,
        imageUrl: imagen,
        terms: TyC,
        privacy: PoliticaPrivacidad,
      })),
    }
  })

/** Returns `undefined` unless the back end says whether something is owed. */
export const fetchParkingDebts = () =>
  callParking('parking_deuda_get', {}, data => {
    const answer = debts(data)
    if (![1, 2].includes(answer.codigo_respuesta)) throw new Error(`code ${answer.codigo_respuesta}`)
    const [only, ...others] = answer.deudas ?? []
    if (only && !others.length) only.monto ??= answer.monto_total
    return answer
  })

/** Requests the cars that are in a car park now. */
export const fetchActiveStays = () =>
  callParking('parking_usuario_estadia', {}, data => record({patentes: list(plate)})(data).patentes.map(toCar))

/** Requests each mall's permission for a car. */
export const fetchMallAccess = (patente: string, isGoing: boolean) =>
  callParking('parking_patente_get', {patente, ...(isGoing && {tipo: 'eliminacion'})}, data => {
    const {patente: found, codigo_respuesta: code} = map(data)
    // Only a response with a code can mean that the car is gone.
    if (!found && code === undefined) return undefined
    return found ? toCar(plate(found)).access : []
  })

/** Code 1 means paid; any other code comes with the reason why not. */
export const payParkingDebt = (tipo: string) =>
  askParking('parking_usuario_pagomanual', {tipo}, (data, message) => {
    const {codigo_respuesta: code, user_message: detail} = plainAnswer(data)
    return {code, message, detail}
  })

export const codeAndReason = (data: unknown, message: string) => ({
  code: record({codigo_respuesta: whole})(data).codigo_respuesta,
  message,
})

function toCar({aliasPatente, patente, actividad, malls}: Read<typeof plate>): Car {
  return {
    id: patente,
    alias: aliasPatente,
    stay: actividad && {
      time: actividad.tiempo,
      amount: actividad.montoActual,
      mall: actividad.nombre_mall,
      imageUrl: actividad.imagen,
    },
    isParked: true,
    access: (malls ?? []).map(({tipo, estado, descripcion, nombre, imagen}) => ({
      key: tipo,
      status: mallStatuses[estado] ?? 'off',
      description: descripcion,
      malls: (imagen ?? [{link: displayText(''), nombre}]).map(({link, nombre}) => ({name: nombre, imageUrl: link})),
    })),
  }
}

const toMovement = (row: Read<typeof movement>): Movement => ({
  amount: row.amount,
  subtotal: row.subtotal,
  discounts: row.descuentos ?? [],
  mall: row.nombre_mall,
  mallCode: row.parking,
  plate: row.patente,
  enteredAt: row.fechaEntrada,
  leftAt: row.fechaSalida,
  parkedTime: row.tiempo_estacionado,
  card: {type: row.tipo_tarjeta, digits: row.ultimos4Digitos},
  paidAt: row.fechaTrx,
})

type Reading<T> = (data: unknown, message: string) => T

export const askParking = <T>(tipoTransaccion: string, body: Json, read: Reading<T>, {showLoader = false} = {}) =>
  askOperation(paths.services, tipoTransaccion, body, (data, answer) => read(data, messageOf(answer)), {showLoader})

/** Returns `undefined` after a failure, which the screens report in their own words. */
const callParking = async <T>(...call: Parameters<typeof askParking<T>>): Promise<T | undefined> =>
  resultOf(await askParking(...call))
