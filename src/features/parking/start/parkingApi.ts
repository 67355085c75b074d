/*
 * Requests parking's data from the back end and turns its records into the app's own types. The
 * exported functions pass an operation name and a reader to `callParking`, which sends the
 * request, checks the statuses and applies the reader. A bad status or unreadable data comes out
 * as `undefined`, which callers have to tell from an empty result. Debts keep the field names of
 * the back end, whereas users and cars are renamed.
 */
import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {
  date,
  list,
  listOrEmpty,
  map,
  or,
  real,
  record,
  text,
  whole,
  type Read,
  type Reader,
} from '../../../values/records'

type Stay = {time: string; amount: number; mall: string; imageUrl: string}
export type Car = {
  /** Its plate. */
  id: string
  alias: string
  stay: Stay | undefined
  /** Whether it may be in a car park now; what the stays say is certain. */
  isParked: boolean
}
type ConsentDocument = Read<typeof consentDocument>
/** A partner whose terms the person has not accepted yet. */
export type Alliance = {partner: string; imageUrl: string; terms: ConsentDocument; privacy: ConsentDocument}
export type ParkingUser = {
  paymentMethodId: string
  cars: Car[]
  /** Newest first. */
  movements: {amount: number; paidAt: Date}[]
  alliances: Alliance[]
}
/** Somebody who has to accept these first. */
type Newcomer = {terms: ConsentDocument[]; privacy: ConsentDocument[]}
export type Debt = Read<typeof debt>
export type Debts = {codigo_respuesta: number; deudas?: Debt[]; monto_total?: number}

const consentDocument = record({version: whole, link: text, tipo: text, descripcion: text})
const stay = record({tiempo: text, montoActual: whole, nombre_mall: text, imagen: text})
const plate = record({aliasPatente: text, patente: text, actividad: or(stay, undefined)})
const banner = record({mall: text, imagen: text, TyC: consentDocument, PoliticaPrivacidad: consentDocument})
const debt = record({fecha: date, fechaSalida: date, nombreMall: text, monto: or(whole, 0), tipo: text})

const registered = record({
  idFormaPago: text,
  patentes: list(plate),
  transacciones: list(record({amount: real, fechaTrx: date})),
  banners: list(banner),
})
const newcomer = record({TyC: listOrEmpty(consentDocument), PoliticaPrivacidad: listOrEmpty(consentDocument)})
/**
 * Reads just the code, so it works on the response for a registered user and on that for a
 * newcomer.
 */
const answer = record({codigo_respuesta: whole})
const debts = record({codigo_respuesta: whole, deudas: listOrEmpty(debt), monto_total: or(whole, 0)})

const notRegistered = 3

export const fetchParkingUser = () =>
  callParking('parking_usuario_get', {versionApi: 2}, (data): ParkingUser | Newcomer => {
    // The code is checked first, since a newcomer's response is read for terms alone and needs
    // none of the fields that `registered` asks for.
    if (answer(data).codigo_respuesta === notRegistered) {
      const {TyC, PoliticaPrivacidad} = newcomer(data)
      return {terms: TyC, privacy: PoliticaPrivacidad}
    }
    const {idFormaPago, patentes, transacciones, banners} = registered(data)
    return {
      paymentMethodId: idFormaPago,
      cars: patentes.map(toCar),
      movements: transacciones
        .map(({amount, fechaTrx}) => ({amount, paidAt: fechaTrx}))
        .sort((a, b) => b.paidAt.getTime() - a.paidAt.getTime()),
      alliances: banners.map(({mall, imagen, TyC, PoliticaPrivacidad}) => ({
        partner: mall,
        imageUrl: imagen,
        terms: TyC,
        privacy: PoliticaPrivacidad,
      })),
    }
  })

export const fetchParkingDebts = () => callParking('parking_deuda_get', {}, debts)

/** The cars that are in a car park now. */
export const fetchActiveStays = () =>
  callParking('parking_usuario_estadia', {}, data => record({patentes: list(plate)})(data).patentes.map(toCar))

export const updateParkingUser = (body: object) => callParking('parking_usuario_patch', body, answer)

/**
 * Starts each car as possibly parked, whichever operation it came from; `refreshStays` asks for
 * the stays when at least one car is marked so. Without `actividad` the car has no stay.
 */
function toCar({aliasPatente, patente, actividad}: Read<typeof plate>): Car {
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
  }
}

/** Nothing when it has failed: the screens say so in their own words. */
async function callParking<T>(tipoTransaccion: string, body: object, read: Reader<T>): Promise<T | undefined> {
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(
    paths.services,
    {tipoTransaccion, body},
    {baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false, showLoader: false},
  )
  // Three layers report success separately: the HTTP status is a number, while the status in the
  // envelope and the one inside its data are the text "200".
  if (hasError || statusCode !== 200 || jsonResponse.statusCode !== '200') return undefined
  try {
    // Inside the `try` because unexpected data can make `map` or the reader throw; that is logged
    // and ends as `undefined`.
    const {status_code, data} = map(jsonResponse.data)
    return status_code === '200' ? read(data) : undefined
  } catch (error) {
    log.error(`Exception on -> [${tipoTransaccion}] `, error)
    return undefined
  }
}
