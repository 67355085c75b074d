import {log} from '../../../../platform/log'
import {pay} from '../../../../session/payments/payment'
import {anything, date, flag, map, or, record, text, type Read, type Reader} from '../../../../values/records'
import {requestPinFromUser} from '../../../pin'
import {askWallet, type WalletAnswer} from '../../walletApi'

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

const pendingStates = ['INICIADA', 'ESCANEADO', 'PUSH_OK']
const isDecided = ({estado_transaccion: state}: OnlinePurchase) => state === 'APROBADA' || state === 'ANULADA'

/**
 * What waits for the person's word, by the shop's code or without one; `none` when nothing does. Whoever comes back to a
 * purchase that they have decided gets that too: they may not have heard of it.
 */
export async function fetchPendingPurchase(code_qr: string): Promise<OnlinePurchase | 'none' | undefined> {
  const answer = await askWallet('tarjetasauth_autenticacion_get', {code_qr, canal: 'APP'})
  if (answer.code === '204') return 'none'
  const purchase = readPurchase(answer)
  const isKnown = purchase && (isDecided(purchase) || pendingStates.includes(purchase.estado_transaccion))
  return isKnown ? purchase : undefined
}

/**
 * The PIN is asked for each time; `cancelled` when it was not given. `unclear` when nobody knows what the shop has been
 * told; nothing when the decision was refused. An earlier decision stands: the purchase says which it was.
 */
export async function sendPurchaseDecision(
  {id, codigo_qr}: OnlinePurchase,
  decision: PurchaseDecision,
): Promise<OnlinePurchase | 'cancelled' | 'unclear' | undefined> {
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return 'cancelled'
  const look = async () =>
    readPurchase(
      await askWallet('tarjetasauth_autenticacion_get', {code_qr: codigo_qr, canal: 'APP'}, {...quietly, pin}),
    )
  const outcome = await pay<OnlinePurchase, undefined>({
    // Once the shop has been told something, nothing else can be said.
    what: `online-purchase:${id}`,
    newId: () => id,
    async send() {
      const request = {id_transaccion_auth: id, estado_autenticacion: decision}
      const answer = await askWallet('tarjetasauth_autenticacion_post', request, {showErrorDialog: false, pin})
      const decided = readPurchase(answer)
      if (decided) return {kind: 'paid', receipt: decided}
      const isRefused = answer.isCertain ? answer.code !== '200' : ['403', '404'].includes(answer.code)
      if (!isRefused) return {kind: 'running'}
      // It may have been decided elsewhere while it stood here.
      const known = await look()
      return known && isDecided(known) ? {kind: 'paid', receipt: known} : refused
    },
    async ask() {
      const known = await look()
      if (!known) return {kind: 'running'}
      if (isDecided(known)) return {kind: 'paid', receipt: known}
      return pendingStates.includes(known.estado_transaccion) ? {kind: 'unknown'} : refused
    },
    every: 1000,
    times: 3,
  })
  if (outcome.kind === 'running') return 'unclear'
  return outcome.kind === 'paid' ? outcome.receipt : undefined
}

const refused = {kind: 'refused', refusal: undefined} as const
const quietly = {showLoading: false, showErrorDialog: false}

function readPurchase({code, data}: WalletAnswer): OnlinePurchase | undefined {
  if (code !== '200') return undefined
  try {
    return onlinePurchase(data)
  } catch (error) {
    log.error('[onlinePurchase] unreadable: ', error)
    return undefined
  }
}
