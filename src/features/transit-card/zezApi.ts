import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askOperation, done, reasonOf, type Answer} from '@/network/operation'
import {stateAfterOrder, stateWithoutEnd, type PaymentState} from '@/session/payments/paymentAdapter'
import {pause} from '@/values/pause'
import {zezClosing, zezTopUps, zezUserData} from './zezRecords'

type Options = {/** Seconds. */ timeout?: number}

const ask = <Result>(operation: string, body: Json, read: (content: unknown) => Result, options?: Options) =>
  askOperation(moduleEndpoints().transitCard.channel, operation, body, read, options)

/** Why an operation was not done, in the words of the back end where it has any. */
export const zezComplaint = (answer: Exclude<Answer<unknown>, {kind: 'answer'}>) =>
  reasonOf(answer) || 'Error al procesar tu transacción'

export const getZezUserData = () => ask('usuarios_consultar_get', {}, zezUserData)

/** Those before a moment: the next page of a card's history. */
export const getZezCardTopUps = (tarjetaId: string, transaccionFechaUtc: number) =>
  ask('transacciones_consultar_get', {tarjetaId, transaccionFechaUtc}, content => zezTopUps(content).transacciones)

export const createZezCard = (tarjetaId: string, alias: string, guardarTarjeta: boolean) =>
  ask('tarjetas_crear_post', {tarjetaId, alias, guardarTarjeta}, done)

export const renameZezCard = (tarjetaId: string, alias: string) =>
  ask('tarjetas_modificar_post', {tarjetaId, alias}, done)

export const deleteZezCard = (tarjetaId: string) => ask('tarjetas_eliminar_post', {tarjetaId}, done)

/** With what something is paid. Only the wallet needs an envelope. */
export type ZezPayment = {idFormaPago: string; tipoFormaPago: string; dataBilletera?: object}

/** Switches the nightly top-up of a card on or off, or changes it. */
export const updateAutoTopUp = (tarjetaId: string, montoALT: number, isALT: boolean, payment: ZezPayment) => {
  const {tipoFormaPago, idFormaPago, dataBilletera} = payment
  const body = {tarjetaId, montoALT, tipoFormaPago, idFormaPago, isALT, ...(dataBilletera && {dataBilletera})}
  return ask('tarjetas_altmodificar_post', body, done)
}

/** Its receipt is the id. */
type TopUpState = PaymentState<string, string>

export async function createZezTopUp(
  transaccionId: string,
  tarjetaId: string,
  montoRecarga: number,
  {idFormaPago, tipoFormaPago, dataBilletera}: ZezPayment,
): Promise<TopUpState> {
  const payment = {idFormaPago, tipoFormaPago, ...(dataBilletera && {dataBilletera})}
  const body = {transaccionId, tarjetaId, montoRecarga, ...payment}
  return stateAfterOrder(await ask('rarecarga_crear_post', body, done, {timeout: 120}), zezComplaint)
}

/** How a top-up stands with the operator of the cards. */
export async function getZezTopUpStatus(transaccionId: string): Promise<TopUpState> {
  const answer = await ask('rarecarga_consultar_get', {transaccionId}, content => zezClosing(content).transaccion)
  if (answer.kind !== 'answer') return stateWithoutEnd(answer)
  const {estadoCierre, descripcionEstadoCierre} = answer.data
  if (estadoCierre !== 'OK') return {kind: 'refused', refusal: descripcionEstadoCierre}
  // The card's history tells of it a moment later.
  await pause(3000)
  return {kind: 'paid', receipt: transaccionId}
}
