import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Motion} from '@/design/motion/Motion'
import {openRoute, replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {
  errorGround,
  kitBannerBlue,
  kitBlue,
  kitErrorRed,
  kitGreyText,
  kitOptionBorder,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {UnclearPage} from '@/features/payments'
import {useFlow} from '@/session/useFlow'
import {EvProcessingScreen} from '../EvProcessingScreen'
import {logEvView} from '../evEvents'
import {openEvStationsMap} from '../openEvStationsMap'
import {EvPaymentMethod} from '../parts'
import {PaymentRefusedPage} from '../PaymentRefusedPage'
import {ambrel, type ChargeStep, type ChargeStepProps} from './AmbrelController'
import {ChargeInProgress} from './ChargeInProgress'
import {ConnectorSelection} from './ConnectorSelection'

/** One page for all steps of a charge, from the choice of a connector to the payment. */
export const ChargeScreen = observer(function ChargeScreen() {
  const controller = useFlow(ambrel)
  const {comeBack} = controller
  // The browser's forward button opens the page again after the user has left it.
  useEffect(comeBack, [comeBack])
  const Step = steps[controller.step]
  return <Step controller={controller} />
})

const Processing = observer(function Processing({controller}: ChargeStepProps) {
  const isPaying = controller.charge.session?.payment === 'paying'
  return (
    <EvProcessingScreen
      text={isPaying ? 'Pagando' : 'Estamos procesando tu transacción bajo un sistema de pago seguro.'}
    />
  )
})

const Finished = observer(function Finished({controller: {charge, leave}}: ChargeStepProps) {
  return (
    <PicturePage
      stays
      picture="ok_alert_circle.svg"
      title="¡Carga finalizada!"
      text={charge.session?.message}
      bottom={<OrvelButton label="Volver al inicio" wide onPressed={leave} />}
    />
  )
})

const Redirecting = () => (
  <PicturePage
    stays
    picture="ambrel.svg"
    pictureSize={106}
    title="¡Carga finalizada!"
    text="Te vamos a redireccionar al pago"
  >
    <View aria-hidden style={styles.dots}>
      {[0, 1, 2].map(place => (
        <Motion key={place} frames={pulse} ms={1400} delay={place * 200} curve="linear" loops style={styles.dot} />
      ))}
    </View>
  </PicturePage>
)

const pulse = [{opacity: 0.3}, {opacity: 1}, {opacity: 0.3}, {opacity: 0.3}]

const Paid = ({controller}: ChargeStepProps) => (
  <Screen
    hasBack={false}
    onBack={() => {}}
    bottom={<OrvelButton label="Entendido" wide onPressed={controller.showVoucher} />}
    contentStyle={styles.ended}
  >
    <EndHead title="¡Pago exitoso!" />
    <Reminders
      steps={[
        'Recuerda desconectar el cargador\nde tu vehículo',
        'Libera el espacio del\nestacionamiento',
        'Revisa tu comprobante de compra',
      ]}
    />
  </Screen>
)

const DebtPaid = observer(function DebtPaid({controller}: ChargeStepProps) {
  const {payment, charge, openCharger} = controller
  // On top, so that the user can go back and choose a connector.
  const showReceipt = () => {
    logEvView('receipt')
    openRoute('/ambrel/comprobante', {transaccionId: charge.id})
  }
  const returnToStations = () => {
    FirebaseTagEvents.logScreenView(55, '/map_home', 'Mapa - Home')
    openEvStationsMap(replaceRoute)
  }
  return (
    <PicturePage
      stays
      picture="lib/assets/state_success.png"
      title="¡Pago exitoso!"
      text="Ya puedes cargar tu auto."
      bottom={
        <>
          <OrvelButton label="Ver comprobante" style={OrvelButtonStyle.outlined} wide onPressed={showReceipt} />
          {payment.debtOrigin === 'charger' ? (
            <OrvelButton label="Seleccionar conector" wide onPressed={openCharger} />
          ) : (
            <OrvelButton label="Volver a estaciones" wide onPressed={returnToStations} />
          )}
        </>
      }
    />
  )
})

const PaymentPending = observer(function PaymentPending({controller}: ChargeStepProps) {
  const {method, chooseMethod, canRetryPayment, payPendingCharge, leave} = controller
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Salir" style={OrvelButtonStyle.outlined} wide onPressed={leave} />
          <OrvelButton label="Reintentar Pago" wide onPressed={canRetryPayment ? () => payPendingCharge() : null} />
        </View>
      }
      contentStyle={styles.ended}
    >
      <EndHead picture="time_quarter.svg" title="Carga Finalizada" />
      <Reminders
        steps={[
          'Recuerda desconectar el cargador de tu vehículo',
          'Libera el espacio del estacionamiento',
          'Reintenta el pago usando una tarjeta diferente',
        ]}
        urges
      />
      <EvPaymentMethod method={method} onChoose={chooseMethod} />
    </Screen>
  )
})

const PaymentFailed = observer(function PaymentFailed({controller}: ChargeStepProps) {
  const {method, chooseMethod, canRetryPayment, payPendingCharge, leave} = controller
  return (
    <PaymentRefusedPage
      method={method}
      onChoose={chooseMethod}
      leaveLabel="Pagar después"
      onLeave={leave}
      onRetry={canRetryPayment ? () => payPendingCharge() : null}
    />
  )
})

const EndHead = ({picture = 'lib/assets/state_success.png', title}: {picture?: string; title: string}) => (
  <View style={styles.head}>
    <Picture name={picture} width={112} height={112} />
    <Heading size={24}>{title}</Heading>
  </View>
)

/** `urges` highlights the last step. */
function Reminders({steps: texts, urges = false}: {steps: string[]; urges?: boolean}) {
  return (
    <View>
      {texts.map((text, index) => {
        const last = texts.length - 1
        const isUrgent = urges && index === last
        return (
          <View key={text} style={styles.reminder}>
            <View style={styles.rail}>
              <View style={[styles.number, isUrgent && styles.urgent]}>
                <Text style={subtitleTextStyle({color: isUrgent ? kitErrorRed : kitBlue})}>{index + 1}</Text>
              </View>
              {index < last && <View style={[styles.line, urges && index === last - 1 && styles.urgentLine]} />}
            </View>
            <Text style={[bodyTextStyle16(isUrgent ? kitErrorRed : kitGreyText), styles.text]}>{text}</Text>
          </View>
        )
      })}
    </View>
  )
}

const PaymentUnclear = observer(function PaymentUnclear({controller: {payment}}: ChargeStepProps) {
  return <UnclearPage onAsk={payment.askAgain} message={payment.message} />
})

const steps: Record<ChargeStep, React.ComponentType<ChargeStepProps>> = {
  connectors: ConnectorSelection,
  starting: ConnectorSelection,
  charging: ChargeInProgress,
  finished: Finished,
  redirecting: Redirecting,
  paying: Processing,
  paid: Paid,
  debtPaid: DebtPaid,
  paymentPending: PaymentPending,
  paymentFailed: PaymentFailed,
  paymentUnclear: PaymentUnclear,
}

const styles = StyleSheet.create({
  ended: {rowGap: 32, paddingTop: 64},
  head: {alignItems: 'center', rowGap: 16},
  buttons: {rowGap: 8},
  dots: {flexDirection: 'row', columnGap: 6, marginTop: 16},
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: kitGreyText},
  reminder: {flexDirection: 'row', columnGap: 16},
  rail: {alignItems: 'center'},
  number: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: kitBannerBlue,
  },
  urgent: {backgroundColor: errorGround},
  line: {width: 2, flexGrow: 1, minHeight: 20, backgroundColor: kitOptionBorder},
  urgentLine: {backgroundColor: withOpacity(kitErrorRed, 0.3)},
  text: {flex: 1, paddingTop: 7, paddingBottom: 20},
})
