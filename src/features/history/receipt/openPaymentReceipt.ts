import {replaceRoute} from '@/design/navigation'
import {isKnownEnd, tellFailure} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import type {TransactionStatusCode} from '@/values/enumerations'
import {map} from '@/values/records'
import {purchaseReceipt, type PurchaseReceipt} from './purchaseReceipt'

type Opening = {
  /** Whether limits or a suspicion have kept the purchase from bringing points. */
  pointsStatus?: TransactionStatusCode
  /** Runs once the receipt is there. */
  onOpened?: () => unknown
}

/** The end of a payment: its receipt in the place of the current screen, which is left when there is none yet. */
export async function openPaymentReceipt(
  codigoEmpresa: string,
  codigoTx: string,
  {pointsStatus, onOpened}: Opening = {},
): Promise<void> {
  const receipt = await getPurchaseReceiptDetail(codigoEmpresa, codigoTx)
  if (!receipt) return
  onOpened?.()
  replaceRoute('/payment_voucher', {receipt, ...(pointsStatus && {pointsStatus})})
}

/** Nothing when it could not be had: the person has been told, and has left. */
export async function getPurchaseReceiptDetail(
  codigoEmpresa: string,
  codigoTx: string,
): Promise<PurchaseReceipt | undefined> {
  const answer = await askPath(
    paths.transactionDetail,
    {codigoTx, codigoEmpresa},
    data => purchaseReceipt(map(data).transaccion),
    {showLoader: true},
  )
  if (answer.kind === 'answer') {
    logUsedCoupons(answer.data)
    return answer.data
  }
  if (isKnownEnd(answer)) return undefined
  await tellFailure(answer, {
    title: 'No pudimos generar tu comprobante de compra',
    message: 'Encuéntralo en unos minutos en tu historial de transacciones',
  })
  void leaveService()
  return undefined
}

function logUsedCoupons({Cupones, codigoEmpresa}: PurchaseReceipt) {
  if (!Cupones.length) return
  const event = {
    id_cupon: Cupones.map(({cuponId}) => cuponId).join(','),
    cupon_modal: 'no',
    id_empresa: codigoEmpresa,
  }
  firebaseGenericTag('cupon_aplicado_ok', event)
  void FBAppEvents.tagEvent('cupon_aplicado_ok', event)
}
