import {paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askOperation, resultOf} from '@/network/operation'
import {
  date,
  looseList as list,
  looseMap as map,
  or,
  orUnreadable,
  real,
  looseRecord as record,
  text,
  whole,
  wholeList,
  words,
  type Read,
} from '@/values/records'
import type {VenueState} from '@/values/enumerations'

export type Stay = {time: string; amount: number; mall: string; imageUrl: string}

/** A mall, or a group of malls that share one permission. */
export type MallAccess = {
  /** What the back end calls it. */
  key: string
  status: VenueState
  description: string
  malls: {name: string; imageUrl: string}[]
}

export type Car = {
  /** Its plate. */
  id: string
  alias: string
  stay: Stay | undefined
  /** Whether it may be in a car park now; what the stays say is certain. */
  isParked: boolean
  access: MallAccess[]
}
export type Movement = {
  amount: number
  subtotal: number
  discounts: {type: string; amount: number}[]
  mall: string
  /** Tells its picture. */
  mallCode: string
  plate: string
  enteredAt: Date
  leftAt: Date
  parkedTime: string
  card: {type: string; digits: string}
  paidAt: Date
}
export type ConsentDocument = Read<typeof consentDocument>
/** A partner whose terms the person has not accepted yet. */
export type Alliance = {partner: string; imageUrl: string; terms: ConsentDocument; privacy: ConsentDocument}
export type ParkingUser = {
  paymentMethodId: string
  cars: Car[]
  /** Newest first. */
  movements: Movement[]
  alliances: Alliance[]
}
/** Somebody who has to accept these first. */
export type Newcomer = {terms: ConsentDocument[]; privacy: ConsentDocument[]}
export type Debt = Read<typeof debt>
export type Debts = {codigo_respuesta: number; deudas?: Debt[]; monto_total?: number}

const mallStatuses: Record<string, VenueState> = {
  OK: 'ok',
  INICIO: 'pending',
  NO_ACEPTADA: 'disabled',
  NOK: 'invalid',
  ELIMINANDO: 'deleting',
}

const consentDocument = record({version: whole, link: words, tipo: text, descripcion: words})
const stay = record({tiempo: words, montoActual: whole, nombre_mall: words, imagen: words})
const mall = record({
  descripcion: words,
  estado: words,
  imagen: list(record({link: words, nombre: words})),
  tipo: text,
})
const plate = record({
  aliasPatente: words,
  patente: text,
  actividad: orUnreadable(stay, undefined),
  malls: list(mall),
})
const banner = record({mall: text, imagen: words, TyC: consentDocument, PoliticaPrivacidad: consentDocument})
const debt = record({
  fechaSalida: date,
  nombreMall: words,
  monto: or(whole, undefined),
  tipo: text,
})
const movement = record({
  descuentos: list(record({amount: real, type: words})),
  fechaSalida: date,
  fechaEntrada: date,
  fechaTrx: date,
  ultimos4Digitos: words,
  patente: words,
  parking: words,
  subtotal: or(real, undefined),
  amount: real,
  tipo_tarjeta: words,
  tiempo_estacionado: words,
  nombre_mall: words,
})

const registered = record({
  idFormaPago: or(text, ''),
  // A car that was left out would be taken for a deleted one.
  patentes: wholeList(plate),
  transacciones: list(movement),
  banners: list(banner),
})
const newcomer = record({TyC: wholeList(consentDocument), PoliticaPrivacidad: wholeList(consentDocument)})
export const plainAnswer = record({codigo_respuesta: or(whole, 0), user_message: words})
const debts = record({codigo_respuesta: whole, deudas: wholeList(debt), monto_total: or(whole, undefined)})

const notRegistered = 3

export const fetchParkingUser = () =>
  callParking('parking_usuario_get', {versionApi: 2}, (data): ParkingUser | Newcomer => {
    if (plainAnswer(data).codigo_respuesta === notRegistered) {
      const {TyC, PoliticaPrivacidad} = newcomer(data)
      return {terms: TyC, privacy: PoliticaPrivacidad}
    }
    const {idFormaPago, patentes, transacciones, banners} = registered(data)
    return {
      paymentMethodId: idFormaPago,
      cars: patentes.map(toCar),
      movements: transacciones.map(toMovement).sort((a, b) => b.paidAt.getTime() - a.paidAt.getTime()),
      alliances: banners.map(({mall, imagen, TyC, PoliticaPrivacidad}) => ({
        partner: mall,
        imageUrl: imagen,
        terms: TyC,
        privacy: PoliticaPrivacidad,
      })),
    }
  })

/** Nothing when it has not said for certain what is owed. */
export const fetchParkingDebts = () =>
  callParking('parking_deuda_get', {}, data => {
    const answer = debts(data)
    if (![1, 2].includes(answer.codigo_respuesta)) throw new Error(`code ${answer.codigo_respuesta}`)
    const [only, ...others] = answer.deudas
    if (only && !others.length) only.monto ??= answer.monto_total
    return answer
  })

/** The cars that are in a car park now. */
export const fetchActiveStays = () =>
  callParking('parking_usuario_estadia', {}, data => record({patentes: list(plate)})(data).patentes.map(toCar))

/** How far each mall is with a car. */
export const fetchMallAccess = (patente: string, isGoing: boolean) =>
  callParking('parking_patente_get', {patente, ...(isGoing && {tipo: 'eliminacion'})}, data => {
    const {patente: found} = map(data)
    return found ? toCar(plate(found)).access : []
  })

/** 1 tells that it is paid; any other code, or none, why not. */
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
    access: malls.map(({tipo, estado, descripcion, imagen}) => ({
      key: tipo,
      status: mallStatuses[estado] ?? 'off',
      description: descripcion,
      malls: imagen.map(({link, nombre}) => ({name: nombre, imageUrl: link})),
    })),
  }
}

const toMovement = (row: Read<typeof movement>): Movement => ({
  amount: row.amount,
  subtotal: row.subtotal ?? row.amount,
  discounts: row.descuentos,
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
  askOperation(
    paths.services,
    tipoTransaccion,
    body,
    (data, {user_message}) => read(data, typeof user_message === 'string' ? user_message : ''),
    {showLoader},
  )

/** Nothing when it has failed: the screens say so in their own words. */
const callParking = async <T>(...call: Parameters<typeof askParking<T>>): Promise<T | undefined> =>
  resultOf(await askParking(...call))
