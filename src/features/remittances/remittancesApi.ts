import {signedJsonPost} from '../../network/apiClient'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import type {Json} from '../../network/http'
import {log} from '../../platform/log'
import {failed, type ApiOutcome} from '../../values/outcome'
import {list, map, record, text} from '../../values/records'
import {destinationOption, recipient, termsVersions, transfer, type TermsVersions} from './remittanceRecords'

/** What an operation's answer holds beside its outer code. */
type Answer = {status: string; content: unknown}

/** One operation of the services channel; every failure comes back as a value. */
async function ask<T>(operation: string, body: Json, read: (answer: Answer) => ApiOutcome<T>): Promise<ApiOutcome<T>> {
  const {peopleBase: baseUrl, channel} = moduleEndpoints().remittances
  const request = {baseUrl, acceptsAnyCode: true}
  const {statusCode, jsonResponse} = await signedJsonPost(request, channel, {tipoTransaccion: operation, body})
  if (statusCode !== 200) {
    log.debug(`[${operation}] HTTP ${statusCode}`)
    return failed({statusCode: String(statusCode)})
  }
  try {
    const data = map(jsonResponse.data)
    return read({status: text(data.status_code), content: data.data})
  } catch (exception) {
    log.debug(`Exception on => ${operation} `, exception)
    return failed({exception})
  }
}

const whenAccepted =
  <T>(read: (content: unknown) => T) =>
  ({status, content}: Answer): ApiOutcome<T> =>
    status === '200' ? {data: read(content)} : failed({statusCode: status})

/** Whether the person has accepted the terms, and which there are. */
export const getAwareness = () =>
  ask<{status: string; terms: TermsVersions}>('remesas_ingreso_get', {}, ({status, content}) =>
    ['400', '500'].includes(status) ? failed({statusCode: status}) : {data: {status, terms: termsVersions(content)}},
  )

export const getRecipients = () =>
  ask('remesas_destinatarios_get', {estado: 'ACTIVO', version_api: 'V2'}, whenAccepted(list(recipient)))

const destinations = record({modalidades: list(destinationOption)})
export const getCurrencies = () =>
  ask(
    'remesas_modalidades_get',
    {estado: 'ACTIVA', version_api: 'V3'},
    whenAccepted(content => destinations(content).modalidades),
  )

const movements = record({item: list(transfer)})
/** The transfers up to a moment, newest first. */
export const getRemittanceMovements = (until = Date.now()) =>
  ask(
    'remesas_transacciones_get',
    {fecha_transaccion: Math.floor(until / 1000), version_api: 'V3'},
    whenAccepted(content => movements(content).item),
  )
