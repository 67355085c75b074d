import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {useContentName} from '@/design/pageContent'
import {kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {titleTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {canPay} from '@/session/paymentMethods/paymentMethods'
import {pesosOrDash} from '@/values/thousands'
import {
  ApprovedPage,
  CheckoutHeading,
  CheckoutMethods,
  CheckoutSummary,
  PaymentWaiting,
  UnclearPage,
} from '@/features/payments'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import {chooseParkingPaymentMethod, parkingMethods} from '../payment/chooseParkingPaymentMethod'
import {setParkingPaymentMethod} from '../payment/parkingPayment'
import {loadParkingHome} from '../start/loadParkingHome'
import {openParkingScreen} from '../openParkingScreen'
import type {Debt} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {DebtPayment} from './DebtPayment'

export const DebtCheckoutScreen = observer(function DebtCheckoutScreen({
  route: {
    params: {debt},
  },
}: {
  route: {params: {debt: Debt}}
}) {
  const [payment] = useState(() => new DebtPayment(debt))
  const {step} = payment
  if (step === 'authorising') {
    return (
      <PaymentWaiting
        isProtected
        title="Estamos autorizando tu pago"
        text="Por favor, no salgas de la app para continuar la transacción."
      />
    )
  }
  if (step === 'paid') return <ApprovedPage title="¡Aprobadisimo!" />
  if (step === 'unclear') return <UnclearPage place={movements} message={payment.message} />
  if (step !== 'checkout') return <Refused payment={payment} title={step.title} text={step.text} />
  return <Checkout payment={payment} />
})

/** Opening the movements also refreshes the debts. */
const movements = {
  name: 'tus movimientos',
  label: 'Ver movimientos',
  open: () => loadParkingHome({target: 'movements'}),
}

const Checkout = observer(function Checkout({payment: {debt, start}}: {payment: DebtPayment}) {
  const method = parkingHome().paymentMethod
  const amount = pesosOrDash(debt.monto)
  return (
    <Screen
      title="Detalle de pago"
      background={kitSurfaceBlue}
      onBack={() => openParkingScreen('home')}
      bottom={
        <OrvelButton
          label={`Pagar ${amount}`}
          wide
          onPressed={debt.monto !== undefined && canPay('parking', method) ? start : null}
        />
      }
      scrolls={false}
      contentStyle={styles.frame}
    >
      <PullToRefresh onRefresh={refreshBalanceIfUnlocked} contentContainerStyle={styles.content}>
        <View>
          <CheckoutHeading title="Tu producto" />
          <Tile
            picture="icon_car.svg"
            title="Pago de estacionamiento"
            text={debt.nombreMall}
            end={<Text style={titleTextStyle16(kitNavyText)}>{amount}</Text>}
          />
        </View>
        <CheckoutMethods
          {...parkingMethods}
          chosen={method}
          onChoose={setParkingPaymentMethod}
          pesos={debt.monto}
          promotesWallet={false}
        />
        <CheckoutSummary
          rows={[
            {label: 'Subtotal', pesos: debt.monto},
            {label: 'Total', pesos: debt.monto, kind: 'total'},
          ]}
        />
      </PullToRefresh>
    </Screen>
  )
})

function Refused({payment, title, text}: {payment: DebtPayment; title: string; text: string}) {
  const {needsOtherMethod, start, backToCheckout} = payment
  useContentName('refused')
  const changeMethod = () => {
    backToCheckout()
    return chooseParkingPaymentMethod()
  }
  return (
    <PicturePage
      picture={needsOtherMethod ? 'img_payment_error.svg' : 'icon_error.svg'}
      title={title}
      text={text}
      hasBack={needsOtherMethod}
      onBack={backToCheckout}
      bottom={
        needsOtherMethod ? (
          <OrvelButton label="Cambiar método de pago" wide onPressed={changeMethod} />
        ) : (
          <>
            <OrvelButton
              label="Ir a inicio"
              style={OrvelButtonStyle.outlined}
              wide
              onPressed={() => loadParkingHome()}
            />
            <OrvelButton label="Reintentar" wide onPressed={start} />
          </>
        )
      }
    />
  )
}

const styles = StyleSheet.create({
  frame: {paddingHorizontal: 0},
  content: {paddingHorizontal: 24, paddingTop: 8, paddingBottom: 16, rowGap: 24},
})
