import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBlue, kitDisabledText} from '../../../design/palette'
import {PicturePage} from '../../../design/PicturePage'
import {Screen} from '../../../design/Screen'
import {Tap} from '../../../design/Tap'
import {mediumTextStyle} from '../../../design/text'
import {userDataState} from '../../../session/appState'
import {returnHome} from '../../../session/home'
import type {SalePaymentStatus} from '../../../session/payments/SalePaymentStatus'
import {attendantMethod} from '../../../session/payments/paymentMethods'
import {openPaymentReceipt} from '../../history'
import {
  ApprovedPage,
  PaymentMethodTile,
  PaymentWaiting,
  pickPaymentMethod,
  RejectedPage,
  UnclearPage,
} from '../../payments'
import type {PricedSale} from '../pricing/PricedSale'
import {till} from './CashierCheckoutController'
import {startTillPayment} from './startTillPayment'

/** Follows the payment to its end; each step takes the place of the one before. */
export const TillPaymentProgressScreen = observer(function TillPaymentProgressScreen() {
  const {checkout} = till()
  const payment = checkout?.payment
  if (!payment) return <Screen />
  const isAtStation = payment.mode === 'attenuator'
  switch (payment.status) {
    case 'processing':
      return isAtStation ? <TillWaiting isFree={checkout.sale.price?.due === 0} /> : <Processing payment={payment} />
    case 'ok':
      return isAtStation ? <PayAtTillPage /> : <ApprovedPage onContinue={() => openReceipt(payment)} />
    case 'nok':
      return (
        <RejectedPage onRetry={() => startTillPayment(checkout)}>
          <SelectedMethodCard sale={checkout.sale} />
        </RejectedPage>
      )
    case 'unknown':
      return <UnclearPage onAsk={payment.askAgain} />
  }
})

const Processing = observer(function Processing({payment}: {payment: SalePaymentStatus}) {
  return (
    <PaymentWaiting
      title={'Esto estará listo en un abrir \ny cerrar de ojos'}
      text={payment.message || 'Estamos procesando tu transacción bajo un sistema de pago seguro.'}
    />
  )
})

const TillWaiting = ({isFree}: {isFree: boolean}) => (
  <PaymentWaiting
    title={isFree ? 'Estamos conectando tu\npago $0 con la caja' : 'Estamos conectando tu\ncompra con la caja'}
    text="Mantén tu app abierta"
  />
)

const PayAtTillPage = () => (
  <PicturePage
    stays
    picture="lib/assets/attenuator_trx.png"
    title={'Realiza el pago y\nrecibe tu comprobante'}
    text={'Espera tu comprobante para\nfinalizar tu compra'}
    bottom={<OrvelButton label="Finalizar" wide onPressed={() => returnHome()} />}
  />
)

const openReceipt = ({closing}: SalePaymentStatus) =>
  closing ? openPaymentReceipt(closing.codigoEmpresa, closing.idTransaccion) : returnHome()

const payAtTill = {...attendantMethod, name: 'Pagar en caja'}

/** With what the person has tried to pay, and the way to something else. */
const SelectedMethodCard = observer(function SelectedMethodCard({sale}: {sale: PricedSale}) {
  const {method, setMethod} = sale
  if (!method) return null
  const change = async () => {
    const chosen = await pickPaymentMethod({payee: 'store', chosen: method, others: [payAtTill]})
    if (chosen) setMethod(chosen)
  }
  const canChange = userDataState.current.formasDePago.length > 0
  const link = (
    <Tap onPress={canChange ? change : undefined} reach={12} style={styles.link}>
      <Text style={mediumTextStyle(canChange ? kitBlue : kitDisabledText)}>Cambiar</Text>
    </Tap>
  )
  return <PaymentMethodTile method={method} action={link} />
})

const styles = StyleSheet.create({link: {paddingLeft: 8}})
