import {postOrder} from '@/network/apiClient'
import {paths} from '@/network/endpoints'
import {readOrderResponse, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import type {Exchange} from '@/values/enumerations'
import {optional, orUnreadable, real, record, text} from '@/values/records'

const readAnswer = orUnreadable(
  record({codigoRespuesta: optional(real), mensajeRespuesta: orUnreadable(text, '')}),
  undefined,
)

type RedemptionRefusal = {status: Exchange; message: string}

/** `codigoRespuesta` of refusals. After all others the user may try again. */
const refusals: Partial<Record<number, Exchange>> = {2: 'expired', 3: 'insufficient'}

/** Names no price, because each version of a product has only one. */
type Redeemed = {codigoProducto: string; versionProducto: number}

/**
 * Exchanges points for a product. After a response that can't be read, the points may have been spent. The balance does
 * not show it, because the order may arrive late, and another phone may have spent as many points.
 */
export const redemptionAdapter: PaymentAdapter<Redeemed, undefined, RedemptionRefusal> = {
  idOf: 'none',
  isOnce: false,
  seconds: 3,
  every: 1000,
  async post(product) {
    const datosVenta = {detallesVenta: [{...product, cantidad: 1}]}
    const response = await postOrder(paths.redemption, {datosVenta})
    const {codigoRespuesta: code, mensajeRespuesta = ''} = readAnswer(response.jsonResponse.data) ?? {}
    if (code === 4) return {kind: 'paid', receipt: undefined}
    const refuse = (message: string): RedemptionRefusal => ({
      status: refusals[code ?? 0] ?? 'retry',
      message: mensajeRespuesta || message,
    })
    const evidence = readOrderResponse(response, ({message}) => refuse(message))
    if (evidence.kind !== 'taken') return evidence
    // Without the redemption's own code, the response does not tell whether the points were spent.
    return code === undefined ? {kind: 'nothing'} : {kind: 'refused', refusal: refuse('')}
  },
}
