import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import type {Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitBlue, kitNavyText, kitOptionBorder} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle16, boldTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {leaveService} from '@/session/home'
import {canPay} from '@/session/paymentMethods/paymentMethods'
import {continueWithRoulette} from '@/features/loyalty'
import {ApprovedPage, RejectedPage} from '@/features/payments'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {FuelRetryMethod} from '../checkout/FuelPaymentMethodSection'
import {logAttended, type FuelSaleKind} from '../fuelEvents'
import {useIsTankFull} from '../selfService/useIsTankFull'
import {payCheckout} from './payCheckout'
import {continueAfterApproval, openFuelReceipt, openRefuelReceipt} from './receipt'

type Props = {route: {params: {checkout: FuelCheckout}}}

export const PaymentApprovedScreen = ({route}: Props) => {
  const {checkout} = route.params
  return (
    <ApprovedPage
      onContinue={() =>
        checkout.sale.kind === 'island'
          ? openFuelReceipt(checkout)
          : continueWithRoulette('Ir al comprobante', () => continueAfterApproval(checkout))
      }
    />
  )
}

const stepsAtPump = ['Abre la tapa del estanque', 'Guarda tu teléfono', 'Sigue las instrucciones en el surtidor']

/** Shown when a self-service pump is paid and ready. Once the tank is full, the page leads to the receipt. */
export const ReadyToLoadScreen = observer(function ReadyToLoadScreen({
  route,
}: {
  route: {params: Routes['/combustible/listo']}
}) {
  const {id, refuelsUntil} = route.params
  const isFull = useIsTankFull(id, refuelsUntil)
  const finish = useBusyGuard(() => continueWithRoulette('Finalizar', leaveService))
  if (isFull) {
    return (
      <ApprovedPage
        title="Tu carga terminó"
        text="Revisa tu comprobante de compra."
        onContinue={() => continueWithRoulette('Ir al comprobante', () => openRefuelReceipt(id))}
      />
    )
  }
  return (
    <PicturePage
      stays
      picture="lib/assets/state_success.png"
      title={'¡Listo! Ya puedes cargar\ntu combustible 🙌'}
      bottom={<OrvelButton label="Entendido" wide onPressed={finish} />}
    >
      <NumberedSteps steps={stepsAtPump} />
    </PicturePage>
  )
})

export const NumberedSteps = ({steps}: {steps: string[]}) => (
  <View style={styles.steps}>
    {steps.map((step, index) => (
      <View key={step} style={styles.step}>
        <View style={styles.rail}>
          <View style={styles.number}>
            <Text style={boldTextStyle(kitBlue)}>{index + 1}</Text>
          </View>
          {index < steps.length - 1 && <View style={styles.line} />}
        </View>
        <Text style={[bodyTextStyle16(kitNavyText), styles.text]}>{step}</Text>
      </View>
    ))}
  </View>
)

/** What the user can do after a refusal when another card would not help. Island sales have their own page. */
const waysOut: Partial<Record<FuelSaleKind, string>> = {
  // Another customer may have scanned the pump since.
  selfService: 'Para pagar, escanea el surtidor otra vez',
  attended: 'Esta venta ya no se puede pagar aquí',
}

export const PaymentRejectedScreen = observer(function PaymentRejectedScreen({route}: Props) {
  const {checkout} = route.params
  const {payment} = checkout
  const retry = () => {
    if (checkout.sale.kind === 'attended') logAttended('reintentoPago')
    return payCheckout(checkout, {isRetry: true})
  }
  return (
    <RejectedPage
      reason={payment?.message ?? ''}
      wayOut={payment?.isHopeless && waysOut[checkout.sale.kind]}
      onRetry={canPay('fuel', checkout.method) ? retry : undefined}
    >
      <FuelRetryMethod checkout={checkout} />
    </RejectedPage>
  )
})

const styles = StyleSheet.create({
  steps: {alignSelf: 'stretch', marginTop: 16},
  step: {flexDirection: 'row', columnGap: 16},
  rail: {alignItems: 'center'},
  number: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  line: {width: 1, flexGrow: 1, minHeight: 24, backgroundColor: kitOptionBorder},
  text: {flex: 1, paddingVertical: 5},
})
