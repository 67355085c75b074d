import {resultOf} from '../../../../network/operation'
import {pay} from '../../../../session/payments/payment'
import {anything, date, flag, map, or, record, text, type Read, type Reader} from '../../../../values/records'
import {requestPinFromUser} from '../../../pin'
import {leaveIfClosed} from '../../changeWallet'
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

const nothingPending = '204'

/** Nothing when no purchase waits. */
const askPurchase = (code_qr: string, options: {showLoading?: boolean; pin?: string}) =>
  askGateway(
    'tarjetasauth_autenticacion_get',
    {code_qr, canal: 'APP'},
    (data, {code}) => (code === nothingPending ? undefined : onlinePurchase(data)),
    {accepts: code => code === nothingPending, ...options},
  )

/**
 * What waits for the person's word, by the shop's code or without one. Whoever comes back to a purchase that they have
 * decided gets that too: they may not have heard of it.
 */
export const fetchPendingPurchase = async (code: string) => leaveIfClosed(await askPurchase(code, {showLoading: true}))

export type Decided =
  | {kind: 'decided'; purchase: OnlinePurchase}
  /** The PIN is asked for each time, and was not given. */
  | {kind: 'cancelled'}
  /** Nobody knows what the shop has been told. */
  | {kind: 'unclear'}
  | {kind: 'refused'; reason: string}

/** An earlier decision stands: the purchase says which it was. */
export async function sendPurchaseDecision(
  {id, codigo_qr}: OnlinePurchase,
  decision: PurchaseDecision,
): Promise<Decided> {
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'cancelled'}
  const look = async () => resultOf(await askPurchase(codigo_qr, {pin}))
  const outcome = await pay<OnlinePurchase, string>({
    // Once the shop has been told something, nothing else can be said.
    what: `online-purchase:${id}`,
    newId: () => id,
    async send() {
      const request = {id_transaccion_auth: id, estado_autenticacion: decision}
      const options = {showLoading: true, pin}
      const answer = await askGateway('tarjetasauth_autenticacion_post', request, data => onlinePurchase(data), options)
      if (answer.kind === 'answer') return {kind: 'paid', receipt: answer.data}
      if (answer.kind === 'lost') return {kind: 'running'}
      // It may have been decided elsewhere while it stood here.
      const known = await look()
      return known && isDecided(known) ? {kind: 'paid', receipt: known} : {kind: 'refused', refusal: answer.message}
    },
    async ask() {
      const known = await look()
      if (!known) return {kind: 'running'}
      if (isDecided(known)) return {kind: 'paid', receipt: known}
      return isPending(known) ? {kind: 'unknown'} : {kind: 'refused', refusal: ''}
    },
    every: 1000,
    times: 3,
  })
  if (outcome.kind === 'paid') return {kind: 'decided', purchase: outcome.receipt}
  return outcome.kind === 'refused' ? {kind: 'refused', reason: outcome.refusal} : {kind: 'unclear'}
}
