import {notMade} from '@/network/change'
import type {Json, Method} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, askWhole, type Answer} from '@/network/operation'
import {list, optional, or} from '@/values/records'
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
  get(moduleEndpoints().homeEnergy.locations, data => or(list(readSiteRecord), [])(data).map(toSite))

/** Options for this service, whose responses have no status code of their own. */
const service = (method: Method) => ({
  baseUrl: moduleEndpoints().homeEnergy.base,
  method,
  mayLackCode: true,
  // Here 401 and 403 are ordinary refusals, and do not mean that the app's session has ended.
  statusMeans: {401: 422, 403: 422},
})

const get = <Data>(path: string, read: (data: unknown) => Data) => askPath(path, {}, read, service('GET'))

/** Names a home, which also makes it the favourite. Returns the response as text. */
export const changeLocationAlias = (alias: string, locationId: string) =>
  askWhole(
    `${moduleEndpoints().homeEnergy.locations}/${encodeURIComponent(locationId)}`,
    {display_name: alias, is_favorite: true},
    asText,
    service('PATCH'),
  )

export type RegisteredHome = {location: Site; answer: string}

/** Registers the home to which the code on a device belongs. */
export async function registerLocationCode(code: string): Promise<Answer<RegisteredHome>> {
  const read = (response: Json): Answer<RegisteredHome> => {
    // A refusal can have any HTTP status, but always has `errors`.
    if (response.errors) return {...notMade, details: response}
    const location = toSite(readSiteRecord(response.data))
    // Counts as a lost response, after which the app looks for the new home in the list.
    if (!location.id) throw new Error('The response contains no home')
    return {kind: 'answer', data: {location, answer: asText(response)}}
  }
  const answer = await askWhole(moduleEndpoints().homeEnergy.registerCode, {code}, read, service('POST'))
  return answer.kind === 'answer' ? answer.data : answer
}

const asText = (answer: Json) => JSON.stringify(answer)

/** Returns the service's code for a refusal, for example "INVALID_CODE". */
export const refusalIn = ({errors}: Json): string | undefined => optional(list(readFieldError))(errors)?.[0]?.reason

const isEmpty = (data: unknown) => !Object.keys(data ?? {}).length
