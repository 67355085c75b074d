/*
 * Maps the step of a `QrPayment` to the page that shows it. The payment object owns the step and
 * changes it; the screen starts the reading, observes the step and tells the payment when the user
 * leaves. The pages call back into the same object, and the next step then replaces the page.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {closeRoute, type Routes} from '@/design/navigation'
import {logPaidReceiptView, openPaymentReceipt} from '@/features/history'
import {ApprovedPage} from '../checkout/ApprovedPage'
import {PaymentWaiting} from '../checkout/PaymentWaiting'
import {UnclearPage} from '../checkout/UnclearPage'
import {AddMethodScreen, MethodNotAdmittedScreen} from './AddMethodScreens'
import {QrCheckoutScreen} from './QrCheckoutScreen'
import {NoMethodsPage, RefusedPage, UnreadablePage} from './endPages'
import {logReceiptView} from './qrEvents'
import {QrPayment} from './QrPayment'

/** Shows the steps of a payment at a partner's till, from the scanned code to the receipt. */
export const PartnerPaymentScreen = observer(function PartnerPaymentScreen({
  route: {params},
}: {
  route: {params: Routes['/pago-qr']}
}) {
  // The initialiser runs once per mount, so redrawing keeps the same payment. A route with just a
  // code gets a new payment that counts as opened from a link.
  const [payment] = useState(() => ('payment' in params ? params.payment : new QrPayment(params.qrId, true)))
  useEffect(() => {
    // A payment handed over by the route may be past this step, and reading it again would throw
    // its progress away.
    if (payment.step.kind === 'reading') void payment.read()
  }, [payment])

  // Returns `leave` as the cleanup, so it runs when the screen unmounts. It can be passed without
  // its object because `QrPayment` binds its methods.
  useEffect(() => payment.leave, [payment])

  const {step} = payment
  // Each transition assigns a new step object, so one end is logged once, however often the screen
  // is drawn.
  useEffect(() => payment.logEndView(step), [payment, step])
  switch (step.kind) {
    case 'reading':
      return <PaymentWaiting onBack={closeRoute} />
    case 'starting':
      return <PaymentWaiting title="Estamos iniciando tu pago..." />
    case 'processing':
      return <PaymentWaiting title="Procesando el pago..." />
    case 'noMethods':
      return <NoMethodsPage payment={payment} />
    case 'unreadable':
      return <UnreadablePage error={step.error} />
    case 'notAdmitted':
      return <MethodNotAdmittedScreen payment={payment} />
    case 'addingMethod':
      return <AddMethodScreen payment={payment} />
    case 'checkout':
      return <QrCheckoutScreen payment={payment} />
    case 'refused':
      return <RefusedPage {...step} />
    case 'unclear':
      return <UnclearPage onAsk={payment.askAgain} message={step.message} />
    case 'approved':
      return <QrApprovedPage payment={payment} />
  }
})

function QrApprovedPage({payment: {sale}}: {payment: QrPayment}) {
  const finish = async () => {
    if (!sale) return
    logReceiptView(sale)
    await openPaymentReceipt(sale.data_comercio.fidelidad_codigo_empresa, sale.transaccion_id, {
      onOpened: logPaidReceiptView,
    })
  }
  return <ApprovedPage onContinue={finish} />
}
