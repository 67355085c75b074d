import {dateTime} from '../server/dates'
import {chance, type Connector} from './sites'

export type ConnectorState = 'Libre' | 'En uso' | 'Inactivo'

const minute = 60 * 1000
const day = 24 * 60 * minute

/** Returns whether a car uses the connector. Cars change over time, stay longer at slow chargers and are fewer at night. */
export function stateOf({code, kilowatts, isKeptFree}: Connector, now: number): ConnectorState {
  if (isKeptFree) return 'Libre'
  if (chance(`broken ${code} ${Math.floor(now / (3 * day))}`) < 0.04) return 'Inactivo'
  const stay = (kilowatts >= 50 ? 25 : 90) * minute
  const isDay = Number(dateTime(now).slice(11, 13)) >= 7
  const slot = Math.floor((now + chance(`car ${code}`) * stay) / stay)
  return chance(`car ${code} ${slot}`) < (isDay ? 0.38 : 0.12) ? 'En uso' : 'Libre'
}
