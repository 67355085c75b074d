/*
 * Reads the sale of a scanned code while the user stays where they are, then decides what to open.
 * A readable sale goes to the payment screen, and a user without cards is first asked to add one.
 * If the code cannot be read, an earlier payment of the same sale is looked up before any error is
 * shown.
 */
import {showConfirm} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {Picture} from '@/design/Picture'
import {openGenericScanner} from '@/features/scanner'
import {tellIfPaid} from '../earlierTillSale'
import {openPaymentMethods} from '../waysToPay'
import {readErrorText, readErrorTitle} from './endPages'
import type {QrPaymentError} from './qrApi'
import {nameOfQrSale} from './qrAdapter'
import {logAddCard, logScanAgain} from './qrEvents'
import {QrPayment} from './QrPayment'

/** Loads the sale of a scanned code. The user stays on the present page until the checkout can open. */
export async function startQrPayment(qrId: string): Promise<void> {
  const payment = new QrPayment(qrId, false)
  const fetched = await fetchOnPage(async () => {
    await payment.read()
    // The answer is true when the code is unreadable and the user has just been told that this
    // sale was paid. The lookup is skipped for a readable sale.
    return payment.step.kind === 'unreadable' && (await tellIfPaid(({what}) => what === nameOfQrSale(qrId)))
  }, 'Detalle de compra')
  // Without a result there is no step to act on, so the payment is left and nothing opens.
  if (!fetched) return payment.leave()
  const isTold = fetched.answer
  // The user already knows the payment went well; going on would show a read error on top of that.
  if (isTold) return
  const {step} = payment
  if (step.kind === 'noMethods') return askForCard(payment)
  if (step.kind === 'unreadable') return tellReadError(qrId, step.error)
  show(payment)
}

const show = (payment: QrPayment) => openRoute('/pago-qr', {payment})

async function askForCard(payment: QrPayment) {
  const choice = await showConfirm({
    topControl: <Picture name="tindra_no_payment_method_illustration.svg" height={120} />,
    title: '¡No tienes tarjetas!',
    message: 'Para continuar debes agregar una tárjeta de débito, crédito o prepago.',
    primaryLabel: 'Agregar tarjeta',
    secondaryLabel: 'Salir',
  })
  // Any other choice ends here, without a log entry or a new page.
  if (choice !== 'primary') return
  logAddCard(payment.qrId)
  // Opened below the cards, so that the user returns to this payment after adding one.
  show(payment)
  openPaymentMethods()
}

async function tellReadError(qrId: string, error: QrPaymentError) {
  const choice = await showConfirm({
    topControl: <Picture name="icon_error_recover_account.svg" height={80} />,
    title: readErrorTitle,
    message: readErrorText(error),
    primaryLabel: 'Escanear otro código QR',
    showCloseButton: true,
  })
  if (choice !== 'primary') return
  logScanAgain(qrId, error)
  await openGenericScanner()
}
