import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {replaceRoute} from '@/design/navigation'
import {isSignedOutOrCancelled, tellFailure} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import type {TransactionStatusCode} from '@/values/enumerations'
import {map} from '@/values/records'
import {purchaseReceipt, type PurchaseReceipt} from './purchaseReceipt'

type Opening = {
  /** Anything but `normal` when a limit or a suspected fraud has kept the purchase from earning points. */
  pointsStatus?: TransactionStatusCode
  /** Called once the receipt has been loaded, before it opens. */
  onOpened?: () => unknown
}

/**
 * Replaces the current screen with the receipt of a payment. After a failure the user reads that the receipt will be in
 * the history, and returns home. A user who cancels the wait stays on the screen.
 */
export async function openPaymentReceipt(
  codigoEmpresa: string,
  codigoTx: string,
  {pointsStatus, onOpened}: Opening = {},
): Promise<void> {
  const fetched = await fetchOnPage(() => fetchReceipt(codigoEmpresa, codigoTx), 'Comprobante de compra')
  if (!fetched) return
  const {answer} = fetched
  if (answer.kind === 'answer') {
    const receipt = answer.data
    logUsedCoupons(receipt)
    onOpened?.()
    return replaceRoute('/payment_voucher', {receipt, ...(pointsStatus && {pointsStatus})})
  }
  if (isSignedOutOrCancelled(answer)) return
  await tellFailure(answer, {
    title: 'No pudimos generar tu comprobante de compra',
    message: 'Encuéntralo en unos minutos en tu historial de transacciones',
  })
  void leaveService()
}

export const fetchReceipt = (codigoEmpresa: string, codigoTx: string) =>
  askPath(paths.transactionDetail, {codigoTx, codigoEmpresa}, data => purchaseReceipt(map(data).transaccion))

function logUsedCoupons({Cupones, codigoEmpresa}: PurchaseReceipt) {
  if (!Cupones.length) return
  const event = {
    id_cupon: Cupones.flatMap(({cuponId = []}) => cuponId).join(','),
    cupon_modal: 'no',
    id_empresa: codigoEmpresa,
  }
  firebaseGenericTag('cupon_aplicado_ok', event)
  FBAppEvents.tagEvent('cupon_aplicado_ok', event)
}
