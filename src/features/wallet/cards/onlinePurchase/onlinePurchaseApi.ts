import {log} from '../../../../platform/log'
import {anything, date, flag, map, or, record, text, type Read} from '../../../../values/records'
import {getSavedPinOrRequest, requestPinAuthorization} from '../../../pin'
import {askWallet, type WalletAnswer} from '../../walletApi'

const onlinePurchase = record({
  id: text,
  estado_transaccion: text,
  nombre_fantasia_comercio: text,
  /** Shown as it comes. */
  monto: text,
  fechahora_transaccion: date,
  data_acs: map,
  codigo_qr: text,
  deeplink_habilitado: or(flag, null),
  url_callback: anything,
})

/** Something bought with the prepaid card on a shop's page. */
export type OnlinePurchase = Read<typeof onlinePurchase>
export type PurchaseDecision = 'APROBADA' | 'ANULADA'

const pendingStates = ['INICIADA', 'ESCANEADO', 'PUSH_OK']

/** What waits for the person's word, by the shop's code or without one; `none` when nothing does. */
export async function fetchPendingPurchase(code_qr: string): Promise<OnlinePurchase | 'none' | undefined> {
  const {pinStatus, pin} = await getSavedPinOrRequest()
  if (pinStatus !== 'valid') return undefined
  const answer = await askWallet('tarjetasauth_autenticacion_get', {code_qr, canal: 'APP'}, pin)
  if (answer.code === '204') return 'none'
  const purchase = readPurchase(answer)
  return purchase && pendingStates.includes(purchase.estado_transaccion) ? purchase : undefined
}

/** The PIN is asked for each time; `cancelled` when it was not given. */
export async function sendPurchaseDecision(
  id_transaccion_auth: string,
  estado_autenticacion: PurchaseDecision,
): Promise<OnlinePurchase | 'cancelled' | undefined> {
  const {pinStatus, pin} = await requestPinAuthorization()
  if (pinStatus !== 'valid') return 'cancelled'
  const decision = {id_transaccion_auth, estado_autenticacion}
  return readPurchase(await askWallet('tarjetasauth_autenticacion_post', decision, pin, {showErrorDialog: false}))
}

function readPurchase({code, data}: WalletAnswer): OnlinePurchase | undefined {
  if (code !== '200') return undefined
  try {
    return onlinePurchase(data)
  } catch (error) {
    log.error('[onlinePurchase] unreadable: ', error)
    return undefined
  }
}
