import {signedJsonPost} from '../../network/apiClient'
import type {Json, Method} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {askPath, type Answer} from '../../network/operation'
import {log} from '../../platform/log'
import {listOrEmpty} from '../../values/records'
import {currentFlowsFrom, dayTotalsFrom, readLocationReadings, type CurrentFlows, type DayTotals} from './readings'
import {readFieldError, readSiteRecord, toSite, type Site} from './siteRecords'

export type DayData = {flows: CurrentFlows; totals: DayTotals}

export async function getCurrentDayData(locationId: string): Promise<Answer<DayData>> {
  if (!locationId) return {kind: 'lost'}
  const path = `${moduleEndpoints().homeEnergy.readings}/${encodeURIComponent(locationId)}/current`
  return get(path, data => {
    if (isEmpty(data)) throw new Error('The devices tell nothing')
    const readings = readLocationReadings(data)
    return {flows: currentFlowsFrom(readings), totals: dayTotalsFrom(readings)}
  })
}

export const getLocations = () =>
  get(moduleEndpoints().homeEnergy.locations, data => listOrEmpty(readSiteRecord)(data).map(toSite))

/** This service has no codes of its own. */
const get = <Data>(path: string, read: (data: unknown) => Data) =>
  askPath(path, {}, read, {baseUrl: moduleEndpoints().homeEnergy.base, method: 'GET', mayLackCode: true})

/** The home that is given a name becomes the favourite. Gives the answer as it came, or nothing after a failure. */
export async function changeLocationAlias(alias: string, locationId: string): Promise<string | undefined> {
  const path = `${moduleEndpoints().homeEnergy.locations}/${encodeURIComponent(locationId)}`
  const {statusCode, strResponse} = await send('PATCH', path, {display_name: alias, is_favorite: true})
  return statusCode === 200 ? strResponse : undefined
}

/** What came of the code that stands on a device: the home, or why not, if the service gives a reason. */
type Registration = {location?: Site; reason?: string; answer: string}

export async function registerLocationCode(code: string): Promise<Registration> {
  const {jsonResponse, strResponse: answer} = await send('POST', moduleEndpoints().homeEnergy.registerCode, {code})
  const {data, errors} = jsonResponse
  try {
    if (errors) return {reason: listOrEmpty(readFieldError)(errors)[0]?.reason, answer}
    if (!isEmpty(data)) return {location: toSite(readSiteRecord(data)), answer}
  } catch (error) {
    log.error('[homeEnergyApi] error ', error)
  }
  return {answer}
}

const isEmpty = (data: unknown) => !Object.keys(data ?? {}).length

const send = (method: Method, path: string, body: Json) =>
  signedJsonPost({baseUrl: moduleEndpoints().homeEnergy.base, method}, path, body)
