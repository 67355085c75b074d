import {postOrder} from '@/network/apiClient'
import {paths} from '@/network/endpoints'
import {codeIn, messageOf} from '@/network/http'
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import type {Exchange} from '@/values/enumerations'
import {orUnreadable, real, looseRecord as record, words} from '@/values/records'

const readAnswer = record({codigoRespuesta: orUnreadable(real, undefined), mensajeRespuesta: words})

type RedemptionRefusal = {status: Exchange; message: string}

/** After any other the person may try again. */
const refusals: Partial<Record<number, Exchange>> = {2: 'expired', 3: 'insufficient'}

/** A version has one price. */
type Redeemed = {codigoProducto: string; versionProducto: number}

/**
 * A product for points, which are money: what can't be read may have been spent. The points that are left prove nothing,
 * since an order may be late, and another phone may have spent as many.
 */
export const redemptionAdapter: PaymentAdapter<Redeemed, undefined, RedemptionRefusal> = {
  idOf: 'none',
  isOnce: false,
  seconds: 3,
  every: 1000,
  async post(product) {
    const datosVenta = {detallesVenta: [{...product, cantidad: 1}]}
    const {hasError, statusCode, jsonResponse} = await postOrder(paths.redemption, {datosVenta})
    const {codigoRespuesta: code, mensajeRespuesta} = readAnswer(jsonResponse.data)
    if (code === 4) return {kind: 'paid', receipt: undefined}
    // It may be turned down before it gets a code of its own.
    const isTurnedDown = statusCode === 400 || codeIn(jsonResponse).startsWith('4')
    if (!isTurnedDown && (hasError || code === undefined)) return {kind: 'silent'}
    const message = code === undefined ? messageOf(jsonResponse) : mensajeRespuesta
    return {kind: 'refused', refusal: {status: refusals[code ?? 0] ?? 'retry', message}}
  },
}
