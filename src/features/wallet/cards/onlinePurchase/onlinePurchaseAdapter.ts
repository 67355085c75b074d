import {resultOf} from '@/network/operation'
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {
  anything,
  date,
  flag,
  looseMap as map,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  type Read,
  type Reader,
} from '@/values/records'
import {askGateway} from '../../walletApi'

/** The time at the shop, as it was written: the "Z" behind it says nothing. */
const shopTime: Reader<Date> = (value, at) => date(text(value, at).replace(/Z$/, ''), at)

const onlinePurchase = record({
  id: text,
  estado_transaccion: text,
  nombre_fantasia_comercio: text,
  /** Shown as it comes. */
  monto: text,
  fechahora_transaccion: shopTime,
  data_acs: map,
  codigo_qr: text,
  deeplink_habilitado: or(flag, null),
  url_callback: anything,
})

/** Something bought with the prepaid card on a shop's page. */
export type OnlinePurchase = Read<typeof onlinePurchase>
export type PurchaseDecision = 'APROBADA' | 'ANULADA'

export const isPending = ({estado_transaccion: state}: OnlinePurchase) => /^(INICIADA|ESCANEADO|PUSH_OK)$/.test(state)
const isDecided = ({estado_transaccion: state}: OnlinePurchase) => state === 'APROBADA' || state === 'ANULADA'

function decided(data: unknown): OnlinePurchase | undefined {
  const purchase = orUnreadable(onlinePurchase, undefined)(data)
  return purchase && isDecided(purchase) ? purchase : undefined
}

const nothingPending = '204'

/** Nothing when no purchase waits. */
export const askPurchase = (code_qr: string, options: {pin?: string} = {}) =>
  askGateway(
    'tarjetasauth_autenticacion_get',
    {code_qr, canal: 'APP'},
    (data, {code}) => (code === nothingPending ? undefined : onlinePurchase(data)),
    {accepts: code => code === nothingPending, ...options},
  )

/**
 * What a shop's page waits to hear of a purchase by card: it is told one thing, once. The receipt is the purchase where it
 * says what was decided, maybe before.
 */
export const onlinePurchaseAdapter: PaymentAdapter<
  {code: string; decision: PurchaseDecision},
  OnlinePurchase | undefined,
  string
> = {
  idOf: 'item',
  isOnce: true,
  seconds: 4,
  every: 1000,
  async post({decision}, id, pin) {
    const request = {id_transaccion_auth: id, estado_autenticacion: decision}
    const options = {showLoading: true, pin, follows: {refusals: ['500']}}
    const answer = await askGateway('tarjetasauth_autenticacion_post', request, decided, options)
    if (answer.kind === 'answer') return {kind: 'paid', receipt: answer.data}
    return answer.kind === 'lost' ? {kind: 'silent'} : {kind: 'refused', refusal: answer.message}
  },
  async ask({order}, pin) {
    const known = resultOf(await askPurchase(order.code, {pin}))
    if (!known) return {kind: 'silent'}
    if (isDecided(known)) return {kind: 'paid', receipt: known}
    return isPending(known) ? {kind: 'unknown'} : {kind: 'refused', refusal: ''}
  },
}
