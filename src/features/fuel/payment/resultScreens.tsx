import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitBannerBlue, kitBlue, kitNavyText} from '../../../design/palette'
import {PicturePage} from '../../../design/PicturePage'
import {buildTextStyle} from '../../../design/text'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {goToHQ} from '../../../session/home'
import {continueWithRoulette} from '../../loyalty'
import {FuelPaymentMethodSection} from '../checkout/FuelPaymentMethodSection'
import {logAttended} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import {payCheckout} from './payCheckout'
import {continueAfterApproval, openFuelReceipt} from './receipt'

/** "¡Aprobadísimo!": the receipt is one step away. */
export function PaymentApprovedScreen() {
  const goOn = useBusyGuard(() =>
    fuelPayment().checkout?.sale.road === 'island'
      ? openFuelReceipt()
      : continueWithRoulette('Ir al comprobante', continueAfterApproval),
  )
  return (
    <PicturePage
      stays
      picture="lib/assets/checktrx.png"
      title="¡Aprobadísimo!"
      titleSize={28}
      text={'Ya está listo tu pago, presiona continuar\n para ver tu comprobante.'}
      bottom={<OrvelButton label="Continuar" wide onPressed={goOn} />}
    />
  )
}

const stepsAtPump = ['Abre la tapa del estanque', 'Guarda tu teléfono', 'Sigue las instrucciones en el surtidor']

/** The self-service pump is open for the person. */
export function ReadyToLoadScreen() {
  const finish = useBusyGuard(() => continueWithRoulette('Finalizar', goToHQ))
  return (
    <PicturePage
      stays
      picture="lib/assets/state_success.png"
      pictureSize={96}
      title={'¡Listo! Ya puedes cargar\ntu combustible 🙌'}
      text=""
      bottom={<OrvelButton label="Entendido" wide onPressed={finish} />}
    >
      <NumberedSteps steps={stepsAtPump} />
    </PicturePage>
  )
}

/** What to do, one thing after the other. */
export const NumberedSteps = ({steps}: {steps: string[]}) => (
  <View style={styles.steps}>
    {steps.map((step, index) => (
      <View key={step} style={styles.step}>
        <View style={styles.rail}>
          <View style={styles.number}>
            <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 700})}>{index + 1}</Text>
          </View>
          {index < steps.length - 1 && <View style={styles.line} />}
        </View>
        <Text style={[buildTextStyle({color: kitNavyText}), styles.text]}>{step}</Text>
      </View>
    ))}
  </View>
)

/** Nothing was paid: the same sale may be paid in another way. */
export const PaymentRejectedScreen = observer(function PaymentRejectedScreen() {
  const {checkout} = fuelPayment()
  const retry = useBusyGuard(async () => {
    if (!checkout) return
    if (checkout.sale.road === 'attended') logAttended('reintentoPago')
    await payCheckout(checkout)
  })
  return (
    <PicturePage
      stays
      picture="holding_card.svg"
      pictureSize={130}
      title="No fue posible realizar el pago"
      text="Puedes reintentarlo o cambiar tu método de pago"
      bottom={
        <>
          <OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={() => goToHQ()} />
          <OrvelButton label="Reintentar pago" wide onPressed={checkout?.method && retry} />
        </>
      }
    >
      <View style={styles.method}>{checkout && <FuelPaymentMethodSection checkout={checkout} />}</View>
    </PicturePage>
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
  line: {width: 1, flexGrow: 1, minHeight: 24, backgroundColor: '#C8D1E7'},
  text: {flex: 1, paddingVertical: 5},
  method: {alignSelf: 'stretch', marginTop: 24},
})
