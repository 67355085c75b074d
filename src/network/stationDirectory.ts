import {map, text} from '@/values/records'
import {decodeCompressedPayload} from './compressedPayload'
import {AppConfig, paths} from './endpoints'
import {askPath} from './operation'

/**
 * Requests for the retailer's own stations, those of all companies, those whose till handles cash for the wallet, and
 * partners' car parks.
 */
const questions = {
  own: {query: '', body: {edsCompetencia: 0}},
  all: {query: '', body: {edsCompetencia: 1}},
  cash: {query: '?filtros=994', body: {edsCompetencia: 1}},
  parking: {query: '?mapa=estacionamiento', body: {}},
}

/** Requests the directory of stations and decompresses it. Each feature reads what it needs from it. */
export function fetchStationDirectory(wanted: keyof typeof questions, baseUrl = AppConfig.endpoints.peopleBase) {
  const {query, body} = questions[wanted]
  return askPath(paths.stations + query, body, readDirectory, {method: 'GET', baseUrl})
}

const readDirectory = (data: unknown) => map(JSON.parse(decodeCompressedPayload(text(map(data).payload))))
