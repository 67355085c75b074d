import {signedJsonPost, type ApiResponse} from '../../network/apiClient'
import type {Json} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {log} from '../../platform/log'
import type {PaymentState} from '../../session/payments/payment'
import {failed, type ApiOutcome} from '../../values/outcome'
import {pause} from '../../values/pause'
import {map, or, record, text} from '../../values/records'
import {zezClosing, zezTopUps, zezUserData} from './zezRecords'

const fallback = 'Error al procesar tu transacción'

type Options = {
  showLoader?: boolean
  /** Seconds. */
  timeout?: number
  /** Only "200" outside, too, says that it was done. */
  needsOuterCode?: boolean
}

async function send(tipoTransaccion: string, body: Json, {showLoader = false, timeout}: Options): Promise<ApiResponse> {
  const {peopleBase: baseUrl, channel} = moduleEndpoints().transitCard
  return signedJsonPost({baseUrl, showLoader, timeout, acceptsAnyCode: true}, channel, {body, tipoTransaccion})
}

const refusal = record({error: record({user_message: text})})

/** Why the operation was not done, in the words of the back end where it has any. */
function zezErrorMessage({jsonResponse, wasTimeout, userErrorMessage}: ApiResponse): string {
  if (wasTimeout) return 'Tiempo agotado'
  try {
    return refusal(jsonResponse.data).error.user_message
  } catch {
    return userErrorMessage || fallback
  }
}

const innerStatus = ({jsonResponse}: ApiResponse) => or(map, undefined)(jsonResponse.data)?.status_code

async function ask<T>(
  operation: string,
  body: Json,
  read: (content: unknown) => T,
  options: Options = {},
): Promise<ApiOutcome<T>> {
  const response = await send(operation, body, options)
  try {
    const isOuterGood = !options.needsOuterCode || response.jsonResponse.statusCode === '200'
    if (!response.hasError && isOuterGood && innerStatus(response) === '200') {
      return {data: read(map(response.jsonResponse.data).data)}
    }
  } catch (exception) {
    log.debug(`[${operation}] Request Error => `, exception)
    return failed({userMessage: fallback, exception})
  }
  return failed({userMessage: zezErrorMessage(response), statusCode: String(response.statusCode)})
}

const done = () => true as const
const withLoader = {showLoader: true}

export const getZezUserData = () => ask('usuarios_consultar_get', {}, zezUserData)

/** Those before a moment: the next page of a card's history. */
export const getZezCardTopUps = (tarjetaId: string, transaccionFechaUtc: number) =>
  ask('transacciones_consultar_get', {tarjetaId, transaccionFechaUtc}, content => zezTopUps(content).transacciones)

export const createZezCard = (tarjetaId: string, alias: string, guardarTarjeta: boolean) =>
  ask('tarjetas_crear_post', {tarjetaId, alias, guardarTarjeta}, done, withLoader)

export const renameZezCard = (tarjetaId: string, alias: string) =>
  ask('tarjetas_modificar_post', {tarjetaId, alias}, done, withLoader)

export const deleteZezCard = (tarjetaId: string) => ask('tarjetas_eliminar_post', {tarjetaId}, done, withLoader)

/** With what something is paid. Only the wallet needs an envelope. */
export type ZezPayment = {idFormaPago: string; tipoFormaPago: string; dataBilletera?: object}

/** Switches the nightly top-up of a card on or off, or changes it. */
export const updateAutoTopUp = (tarjetaId: string, montoALT: number, isALT: boolean, payment: ZezPayment) => {
  const {tipoFormaPago, idFormaPago, dataBilletera} = payment
  const body = {tarjetaId, montoALT, tipoFormaPago, idFormaPago, isALT, ...(dataBilletera && {dataBilletera})}
  return ask('tarjetas_altmodificar_post', body, done, {...withLoader, needsOuterCode: true})
}

type TopUpState = PaymentState<true, string>

export async function createZezTopUp(
  transaccionId: string,
  tarjetaId: string,
  montoRecarga: number,
  {idFormaPago, tipoFormaPago, dataBilletera}: ZezPayment,
): Promise<TopUpState> {
  const payment = {idFormaPago, tipoFormaPago, ...(dataBilletera && {dataBilletera})}
  const body = {transaccionId, tarjetaId, montoRecarga, ...payment}
  const response = await send('rarecarga_crear_post', body, {timeout: 120})
  const {hasError, statusCode} = response
  const wasTurnedAway = statusCode >= 400 && statusCode < 500
  const wasRefused = !hasError && innerStatus(response) !== '200'
  // Any other failure may have come after the money moved.
  return wasTurnedAway || wasRefused ? {kind: 'refused', refusal: zezErrorMessage(response)} : {kind: 'running'}
}

/** How a top-up stands with the operator of the cards. */
export async function getZezTopUpStatus(transaccionId: string): Promise<TopUpState> {
  const response = await send('rarecarga_consultar_get', {transaccionId}, {})
  if (response.hasError) return {kind: 'running'}
  const status = innerStatus(response)
  if (status !== '200') return {kind: status === '404' ? 'unknown' : 'running'}
  try {
    const {estadoCierre, descripcionEstadoCierre} = zezClosing(map(response.jsonResponse.data).data).transaccion
    if (estadoCierre !== 'OK') return {kind: 'refused', refusal: descripcionEstadoCierre}
    // The card's history tells of it a moment later.
    await pause(3000)
    return {kind: 'paid', receipt: true}
  } catch (exception) {
    log.debug('[getZezTopUpStatus] Request Error => ', exception)
    return {kind: 'running'}
  }
}
