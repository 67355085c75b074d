import {showAlert} from '../../../design/dialogs'
import {replaceRoute} from '../../../design/navigation'
import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {FBAppEvents, firebaseGenericTag} from '../../../platform/analytics'
import {log} from '../../../platform/log'
import {leaveService} from '../../../session/home'
import type {TransactionStatusCode} from '../../../values/enumerations'
import {map} from '../../../values/records'
import {purchaseReceipt, type PurchaseReceipt} from './purchaseReceipt'

type Opening = {
  /** Whether limits or a suspicion have kept the purchase from bringing points. */
  pointsStatus?: TransactionStatusCode
  /** Runs once the receipt is there. */
  onOpened?: () => unknown
}

/** The end of a payment: its receipt in the place of the current screen; home, when there is none yet. */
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

const notYet = {
  errorTitle: 'No pudimos generar tu comprobante de compra',
  errorMessage: 'Encuéntralo en unos minutos en tu historial de transacciones',
}

/** Nothing when it could not be had: the person has been told, and is at home again. */
export async function getPurchaseReceiptDetail(
  codigoEmpresa: string,
  codigoTx: string,
): Promise<PurchaseReceipt | undefined> {
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.transactionDetail,
    {codigoTx, codigoEmpresa},
    {baseUrl: AppConfig.endpoints.peopleBase, ...notYet, onErrorClosed: () => void leaveService()},
  )
  if (hasError) return undefined
  try {
    const receipt = purchaseReceipt(map(jsonResponse.data).transaccion)
    logUsedCoupons(receipt)
    return receipt
  } catch (error) {
    log.error('Error obteniendo los detalles de la transacción. Error=> ', error)
    await showAlert({kind: 'error', title: notYet.errorTitle, message: notYet.errorMessage, primaryLabel: 'Entendido'})
    void leaveService()
    return undefined
  }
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
