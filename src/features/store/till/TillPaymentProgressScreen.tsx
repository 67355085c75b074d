import {observer} from 'mobx-react-lite'
import {OrvelButton} from '@/design/OrvelButton'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {useNeeded} from '@/design/useNeeded'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import {attendantMethod, canPay} from '@/session/paymentMethods/paymentMethods'
import {logPaidReceiptView, openPaymentReceipt} from '@/features/history'
import {
  ApprovedPage,
  PaymentProcessing,
  PaymentWaiting,
  pickPaymentMethod,
  RejectedPage,
  SelectedMethodCard,
  UnclearPage,
} from '@/features/payments'
import type {PricedSale} from '../saleTotal/PricedSale'
import type {CashierCheckoutController} from './CashierCheckoutController'
import {startTillPayment} from './startTillPayment'

/** Shows the state of the payment, from the wait to the result. */
export const TillPaymentProgressScreen = observer(function TillPaymentProgressScreen({
  route,
}: {
  route: {params: {checkout: CashierCheckoutController}}
}) {
  const {checkout} = route.params
  const {payment} = checkout
  useNeeded(!!payment && !payment.isNotPaid)
  if (!payment) return <Screen />
  const isAtStation = payment.mode === 'attenuator'
  switch (payment.status) {
    case 'processing':
      return isAtStation ? (
        <TillWaiting isFree={checkout.sale.price?.due === 0} />
      ) : (
        <PaymentProcessing text={payment.isTaken ? payment.message : undefined} />
      )
    case 'ok':
      return isAtStation ? <PayAtTillPage /> : <ApprovedPage onContinue={() => openReceipt(payment)} />
    case 'nok':
      return (
        <RejectedPage
          reason={payment.message}
          wayOut={payment.isHopeless && 'Esta venta ya no se puede pagar aquí'}
          onRetry={canPay('store', checkout.sale.method) ? () => startTillPayment(checkout) : undefined}
        >
          <TillMethod sale={checkout.sale} />
        </RejectedPage>
      )
    case 'unknown':
      return <UnclearPage onAsk={payment.askAgain} message={payment.message} />
  }
})

const TillWaiting = ({isFree}: {isFree: boolean}) => (
  <PaymentWaiting
    title={isFree ? 'Estamos conectando tu\npago $0 con la caja' : 'Estamos conectando tu\ncompra con la caja'}
    text="Mantén tu app abierta"
  />
)

function PayAtTillPage() {
  useContentName('payAtTill')
  return (
    <PicturePage
      stays
      picture="lib/assets/attenuator_trx.png"
      title={'Realiza el pago y\nrecibe tu comprobante'}
      text={'Espera tu comprobante para\nfinalizar tu compra'}
      bottom={<OrvelButton label="Finalizar" wide onPressed={leaveService} />}
    />
  )
}

const openReceipt = ({closing}: SalePaymentStatus) =>
  closing
    ? openPaymentReceipt(closing.codigoEmpresa, closing.idTransaccion, {onOpened: logPaidReceiptView})
    : leaveService()

const payAtTill = {...attendantMethod, name: 'Pagar en caja'}

const TillMethod = observer(function TillMethod({sale}: {sale: PricedSale}) {
  const {method, setMethod} = sale
  if (!method) return null
  const change = async () => {
    const chosen = await pickPaymentMethod({payee: 'store', chosen: method, others: [payAtTill]})
    if (chosen) setMethod(chosen)
  }
  return (
    <SelectedMethodCard
      payee="store"
      method={method}
      onChange={userDataState.current.formasDePago.length > 0 ? change : undefined}
    />
  )
})
