import {map, text} from '@/values/records'
import {decodeCompressedPayload} from './compressedPayload'
import {AppConfig, paths} from './endpoints'
import {askPath} from './operation'

/** Ours alone, those of other companies too, those whose till takes and gives cash, or partners' car parks. */
const questions = {
  own: {query: '', body: {edsCompetencia: 0}},
  all: {query: '', body: {edsCompetencia: 1}},
  cash: {query: '?filtros=994', body: {edsCompetencia: 1}},
  parking: {query: '?mapa=estacionamiento', body: {}},
}

/** The back end's directory of stations, unpacked: each feature reads from it what it needs. */
export function fetchStationDirectory(wanted: keyof typeof questions, baseUrl = AppConfig.endpoints.peopleBase) {
  const {query, body} = questions[wanted]
  return askPath(paths.stations + query, body, readDirectory, {method: 'GET', baseUrl})
}

const readDirectory = (data: unknown) => map(JSON.parse(decodeCompressedPayload(text(map(data).payload))))
