import {postOrder} from '@/network/apiClient'
import {paths} from '@/network/endpoints'
import {log} from '@/platform/log'
import type {Road} from '@/session/payments/road'
import type {Exchange} from '@/values/enumerations'
import {or, real, record, text} from '@/values/records'

const readAnswer = record({codigoRespuesta: real, mensajeRespuesta: or(text, '')})

type RedemptionRefusal = {status: Exchange; message: string}

/** After any other the person may try again. */
const refusals: Partial<Record<number, Exchange>> = {2: 'expired', 3: 'insufficient'}

/** A version has one price. */
type Redeemed = {codigoProducto: string; versionProducto: number}

/**
 * A product for points, which are money: what can't be read may have been spent. The points that are left prove nothing,
 * since an order may be late, and another phone may have spent as many.
 */
export const redemptionRoad: Road<Redeemed, undefined, RedemptionRefusal> = {
  idOf: 'none',
  isOnce: false,
  seconds: 3,
  every: 1000,
  async post(product) {
    const datosVenta = {detallesVenta: [{...product, cantidad: 1}]}
    const {hasError, jsonResponse} = await postOrder(paths.redemption, {datosVenta})
    if (hasError) return {kind: 'silent'}
    try {
      const {codigoRespuesta: code, mensajeRespuesta: message} = readAnswer(jsonResponse.data)
      if (code === 4) return {kind: 'paid', receipt: undefined}
      return {kind: 'refused', refusal: {status: refusals[code] ?? 'retry', message}}
    } catch (error) {
      log.error('[redemptionRoad] unreadable answer ', error)
    }
    return {kind: 'silent'}
  },
  ask: 'nobody',
}
