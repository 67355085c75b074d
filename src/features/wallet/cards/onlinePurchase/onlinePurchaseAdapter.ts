import {readOrderResponse, type PaymentAdapter, type PaymentEvidence} from '@/session/payments/paymentAdapter'
import {anything, date, flag, map, optional, or, record, text, type Read, type Reader} from '@/values/records'
import {noEvidence} from '../../operations/walletAdapter'
import {askGateway} from '../../walletApi'

/** Reads the shop's local time, which wrongly ends with "Z". */
const shopTime: Reader<Date> = (value, at) => date(text(value, at).replace(/Z$/, ''), at)

const onlinePurchase = record({
  id: text,
  estado_transaccion: text,
  nombre_fantasia_comercio: text,
  /** Shown as the back end formats it. */
  monto: text,
  fechahora_transaccion: shopTime,
  data_acs: map,
  codigo_qr: text,
  deeplink_habilitado: or(flag, null),
  url_callback: anything,
})

/** A purchase with the prepaid card on a shop's page. */
export type OnlinePurchase = Read<typeof onlinePurchase>
export type PurchaseDecision = 'APROBADA' | 'ANULADA'

export const isPending = (state = '') => /^(INICIADA|ESCANEADO|PUSH_OK)$/.test(state)

/** A decided purchase: its state, and the other keys as far as the response has them. */
type DecidedPurchase = Partial<OnlinePurchase> & {estado_transaccion: PurchaseDecision}

const readState = optional(record({id: optional(text), estado_transaccion: text}))
const readPurchase = optional(onlinePurchase)

const evidenceOf =
  (id: string) =>
  (data: unknown): PaymentEvidence<DecidedPurchase, string> => {
    const {id: found = id, estado_transaccion: state} = readState(data) ?? {}
    // The shop may use the same code for its next purchase.
    if (found !== id) return {kind: 'nothing'}
    switch (state) {
      case 'APROBADA':
        return {kind: 'paid', receipt: {...readPurchase(data), estado_transaccion: state}}
      case 'ANULADA':
        return {kind: 'paid', receipt: {...readPurchase(data), estado_transaccion: state}, total: 0}
      case 'RECHAZADA':
      case 'EXPIRADA':
        return {kind: 'refused', refusal: ''}
      default:
        return {kind: 'nothing', isUnpaid: isPending(state)}
    }
  }

const nothingPending = '204'

const ask = <Data>(code_qr: string, read: (data: unknown) => Data, pin?: string) =>
  askGateway(
    'tarjetasauth_autenticacion_get',
    {code_qr, canal: 'APP'},
    (data, {code}) => (code === nothingPending ? undefined : read(data)),
    {accepts: code => code === nothingPending, pin},
  )

/**
 * Loads the purchase with this code, or the pending one for an empty code. The answer has no purchase when none is
 * pending.
 */
export const askPurchase = (code: string) => ask(code, data => onlinePurchase(data))

/** Sends the user's decision on a purchase. The shop accepts only one, so that an earlier decision stands. */
export const onlinePurchaseAdapter: PaymentAdapter<
  {code: string; decision: PurchaseDecision},
  DecidedPurchase,
  string
> = {
  idOf: 'item',
  isOnce: true,
  seconds: 4,
  every: 1000,
  async post({decision}, id, pin) {
    const request = {id_transaccion_auth: id, estado_autenticacion: decision}
    const refusals = ['500']
    const options = {pin, follows: {refusals}}
    const answer = await askGateway('tarjetasauth_autenticacion_post', request, evidenceOf(id), options)
    if (answer.kind !== 'answer') return readOrderResponse(answer, ({message}) => message, {refuses: refusals})
    return answer.data.kind === 'nothing' ? {kind: 'taken'} : answer.data
  },
  async ask({id, order}, pin) {
    const answer = await ask(order.code, evidenceOf(id), pin)
    return answer.kind === 'answer' ? (answer.data ?? {kind: 'nothing'}) : noEvidence(answer)
  },
}
