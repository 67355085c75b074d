/*
 * Holds the fuels, stations and pumps as constant tables and derives the types of fuel and station
 * from them. Pumps refer to the station objects themselves.
 */
import type {Pump} from './pumps'

/** Fuels with their codes and prices. */
export const fuels = {
  diesel: {id: 1, name: 'Dsl', price: 1012},
  gas93: {id: 4, name: '93', price: 1249},
  gas95: {id: 5, name: '95', price: 1298},
  gas97: {id: 6, name: '97', price: 1349},
}
/**
 * The fields widen to plain numbers and strings, so the compiler does not catch a changed name.
 * `fuelLine` compares with 'Dsl': another name for diesel would be shown as "Gasolina …".
 */
export type Fuel = (typeof fuels)[keyof typeof fuels]

export const stations = {
  providencia: {id: 60001, name: 'Orvel Av. Providencia 1234', hasShop: true},
  ruta68: {id: 60002, name: 'Orvel Ruta 68 km 22', hasShop: false},
}
export type Station = (typeof stations)[keyof typeof stations]

/**
 * Station, number and text are required; a row that leaves out the other fields gets no default
 * here.
 */
type Described = Pick<Pump, 'station' | 'number' | 'about'> & Partial<Pick<Pump, 'kind' | 'trouble' | 'hasGift'>>

/**
 * Both stations have pumps 1 and 5, so a pump is identified by station and number together.
 */
const {providencia, ruta68} = stations

/** A pump's code is a 1, the station, and the pump's number in two digits. */
export const pumps: Described[] = [
  {station: providencia, number: 1, hasGift: true, about: 'an attendant fills the tank; there is a gift coupon'},
  {
    station: providencia,
    number: 2,
    trouble: 'loses the line',
    about: 'the same, but the line breaks, and the pump refuses once to connect again',
  },
  {station: providencia, number: 5, kind: 'adjustable', about: 'self-service; what is not loaded comes back'},
  {station: providencia, number: 6, kind: 'exact', about: 'self-service; loads exactly what was paid'},
  {
    station: providencia,
    number: 7,
    kind: 'adjustable',
    trouble: 'busy',
    about: 'self-service, in use by somebody else',
  },
  {station: providencia, number: 8, trouble: 'refuses', about: 'out of order'},
  {station: providencia, number: 9, trouble: 'silent', about: 'never answers'},
  {station: ruta68, number: 1, hasGift: true, about: 'an attendant fills the tank; the station has no shop'},
  {station: ruta68, number: 5, kind: 'adjustable', about: 'self-service; what is not loaded comes back'},
]
