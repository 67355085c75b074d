import {log} from '../platform/log'
import {map, text} from '../values/records'
import {decodeCompressedPayload} from './compressedPayload'
import {AppConfig, paths} from './endpoints'
import {sendSignedPost, type SignedPostOptions} from './signedPost'

/** Ours alone, those of other companies too, those whose till takes and gives cash, or partners' car parks. */
const questions = {
  own: {query: '', body: {edsCompetencia: 0}},
  all: {query: '', body: {edsCompetencia: 1}},
  cash: {query: '?filtros=994', body: {edsCompetencia: 1}},
  parking: {query: '?mapa=estacionamiento', body: {}},
}

/**
 * The back end's directory of stations, unpacked: each feature reads from it what it needs. Nothing when it could not be
 * had, of which the person is told unless `options` say otherwise.
 */
export async function fetchStationDirectory(
  wanted: keyof typeof questions,
  options: Omit<SignedPostOptions, 'method'> = {},
): Promise<Record<string, unknown> | undefined> {
  const {query, body} = questions[wanted]
  const {hasError, jsonResponse} = await sendSignedPost(paths.stations + query, body, {
    method: 'GET',
    baseUrl: AppConfig.endpoints.peopleBase,
    ...options,
  })
  if (hasError || jsonResponse.statusCode !== '200') return undefined
  try {
    return map(JSON.parse(decodeCompressedPayload(text(map(jsonResponse.data).payload))))
  } catch (error) {
    log.error('Exception message => ', error)
    return undefined
  }
}
