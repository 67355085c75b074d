import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askOperation, done, reasonOf, type Answer} from '@/network/operation'
import {
  isRefusedState,
  readMissingState,
  readOrderResponse,
  type OrderEvidence,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import {pause} from '@/values/pause'
import {zezClosing, zezTopUps, zezUserData} from './zezRecords'

type Options = {/** Seconds. */ timeout?: number}

const ask = <Result>(operation: string, body: Json, read: (content: unknown) => Result, options?: Options) =>
  askOperation(moduleEndpoints().transitCard.channel, operation, body, read, options)

/** Returns the back end's reason for a failure, or a general message. */
export const zezComplaint = (answer: Exclude<Answer<unknown>, {kind: 'answer'}>) =>
  reasonOf(answer) || 'Error al procesar tu transacción'

export const getZezUserData = () => ask('usuarios_consultar_get', {}, zezUserData)

/** Requests the top-ups before a time, as the next page of a card's history. */
export const getZezCardTopUps = (tarjetaId: string, transaccionFechaUtc: number) =>
  ask('transacciones_consultar_get', {tarjetaId, transaccionFechaUtc}, content => zezTopUps(content).transacciones)

export const createZezCard = (tarjetaId: string, alias: string, guardarTarjeta: boolean) =>
  ask('tarjetas_crear_post', {tarjetaId, alias, guardarTarjeta}, done)

export const renameZezCard = (tarjetaId: string, alias: string) =>
  ask('tarjetas_modificar_post', {tarjetaId, alias}, done)

export const deleteZezCard = (tarjetaId: string) => ask('tarjetas_eliminar_post', {tarjetaId}, done)

/** A payment method. Only the wallet has `dataBilletera`. */
export type ZezPayment = {idFormaPago: string; tipoFormaPago: string; dataBilletera?: object}

/** Starts, changes or ends a card's nightly top-up. */
export const updateAutoTopUp = (tarjetaId: string, montoALT: number, isALT: boolean, payment: ZezPayment) => {
  const {tipoFormaPago, idFormaPago, dataBilletera} = payment
  const body = {tarjetaId, montoALT, tipoFormaPago, idFormaPago, isALT, ...(dataBilletera && {dataBilletera})}
  return ask('tarjetas_altmodificar_post', body, done)
}

export async function createZezTopUp(
  transaccionId: string,
  tarjetaId: string,
  montoRecarga: number,
  {idFormaPago, tipoFormaPago, dataBilletera}: ZezPayment,
): Promise<OrderEvidence<string, string>> {
  const payment = {idFormaPago, tipoFormaPago, ...(dataBilletera && {dataBilletera})}
  const body = {transaccionId, tarjetaId, montoRecarga, ...payment}
  const evidence = readOrderResponse(await ask('rarecarga_crear_post', body, done, {timeout: 120}), zezComplaint)
  return evidence.kind === 'taken' ? {...evidence, seconds: 80} : evidence
}

/** Requests the state of a top-up at the cards' operator. The receipt is its id. */
export async function getZezTopUpStatus(transaccionId: string): Promise<PaymentEvidence<string, string>> {
  const answer = await ask('rarecarga_consultar_get', {transaccionId}, content => zezClosing(content).transaccion)
  if (answer.kind !== 'answer') return readMissingState(answer)
  const {estadoCierre, descripcionEstadoCierre: message} = answer.data
  if (estadoCierre !== 'OK') {
    if (isRefusedState(estadoCierre)) return {kind: 'refused', refusal: message}
    return {kind: 'nothing', isInProcess: true, message}
  }
  // The top-up needs a moment to appear in the card's history.
  await pause(3000)
  return {kind: 'paid', receipt: transaccionId}
}
