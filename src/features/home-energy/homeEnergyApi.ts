import {signedJsonPost, type ApiResponse} from '../../network/apiClient'
import type {Json, Method} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {log} from '../../platform/log'
import {failed, type ApiOutcome} from '../../values/outcome'
import {listOrEmpty} from '../../values/records'
import {currentFlowsFrom, dayTotalsFrom, readLocationReadings, type CurrentFlows, type DayTotals} from './readings'
import {readFieldError, readSiteRecord, toSite, type Site} from './siteRecords'

export type DayData = {flows: CurrentFlows; totals: DayTotals}

export async function getCurrentDayData(locationId: string): Promise<ApiOutcome<DayData>> {
  if (!locationId) return failed({userMessage: 'ID de ubicación no válido', statusCode: '400'})
  const {statusCode, jsonResponse} = await call(
    'GET',
    `${moduleEndpoints().homeEnergy.readings}/${encodeURIComponent(locationId)}/current`,
  )
  if (statusCode !== 200) {
    return failed({
      userMessage: 'Error del servidor al obtener datos del día actual',
      userMessageSub: `Código de error: ${statusCode}`,
      statusCode: String(statusCode),
    })
  }
  if (isEmpty(jsonResponse.data)) {
    return failed({
      userMessage: 'No se puede establecer conexión con el inversor. Revisa la conexión de red.',
      statusCode: '404',
    })
  }
  try {
    const readings = readLocationReadings(jsonResponse.data)
    return {data: {flows: currentFlowsFrom(readings), totals: dayTotalsFrom(readings)}}
  } catch (error) {
    log.error('[getCurrentDayData] error ', error)
    return failed({userMessage: 'Los datos no son válidos.', statusCode: 'JSON_PARSE_ERROR'})
  }
}

export async function getLocations(): Promise<ApiOutcome<Site[]>> {
  const response = await call('GET', moduleEndpoints().homeEnergy.locations)
  const otherwise = 'Error desconocido al obtener ubicaciones'
  if (response.statusCode !== 200) return refusal(response, otherwise)
  return reading(() => listOrEmpty(readSiteRecord)(response.jsonResponse.data).map(toSite), otherwise)
}

/** The home that is given a name becomes the favourite. Gives the answer as it came. */
export async function changeLocationAlias(alias: string, locationId: string): Promise<ApiOutcome<string>> {
  const body = {display_name: alias, is_favorite: true}
  const response = await call(
    'PATCH',
    `${moduleEndpoints().homeEnergy.locations}/${encodeURIComponent(locationId)}`,
    body,
  )
  return response.statusCode === 200
    ? {data: response.strResponse}
    : refusal(response, 'Error desconocido al cambiar alias')
}

/** Takes the code that stands on the device. A refusal says why in `errorMessage`. */
export async function registerLocationCode(code: string): Promise<ApiOutcome<{location: Site; answer: string}>> {
  const response = await call('POST', moduleEndpoints().homeEnergy.registerCode, {code})
  const {jsonResponse, strResponse} = response
  const otherwise = 'Error desconocido al agregar ubicación'
  if (isEmpty(jsonResponse.data) || jsonResponse.errors) return refusal(response, otherwise)
  return reading(() => ({location: toSite(readSiteRecord(jsonResponse.data)), answer: strResponse}), otherwise)
}

const isEmpty = (data: unknown) => !Object.keys(data ?? {}).length

const call = (method: Method, path: string, body: Json = {}) =>
  signedJsonPost({baseUrl: moduleEndpoints().homeEnergy.base, method}, path, body)

function reading<T>(read: () => T, otherwise: string): ApiOutcome<T> {
  try {
    return {data: read()}
  } catch (error) {
    log.error('[homeEnergyApi] error ', error)
    return failed({userMessage: otherwise})
  }
}

function refusal({statusCode, jsonResponse}: ApiResponse, otherwise: string) {
  if (statusCode <= 0) {
    return failed({userMessage: 'Error de conexión. ', userMessageSub: 'Por favor intente nuevamente.'})
  }
  const errors = reading(() => listOrEmpty(readFieldError)(jsonResponse.errors), otherwise)
  const first = errors.data?.[0]
  if (!first) return failed({userMessage: otherwise, statusCode: jsonResponse.errors ? '500' : String(statusCode)})
  const {field, message, reason} = first
  return failed({userMessage: field, userMessageSub: message, errorMessage: reason, statusCode: String(statusCode)})
}
