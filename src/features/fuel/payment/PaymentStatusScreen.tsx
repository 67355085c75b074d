import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {useNeeded} from '@/design/useNeeded'
import {userDataState} from '@/session/appState'
import {leaveService, returnHome} from '@/session/home'
import {continueWithRoulette} from '@/features/loyalty'
import {PaymentProcessing, UnclearPage} from '@/features/payments'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {continueAfterApproval} from './receipt'

/** Shows a payment until it has ended. The user can't leave it before. */
export const PaymentStatusScreen = observer(function PaymentStatusScreen({
  route,
}: {
  route: {params: {checkout: FuelCheckout}}
}) {
  const {checkout} = route.params
  const {payment} = checkout
  useNeeded(!!payment && !payment.isNotPaid)
  if (!payment) return <Screen />
  const {status, message, mode} = payment
  if (status === 'unknown') return <UnclearPage onAsk={payment.askAgain} message={message} />
  if (mode === 'attenuator') return <AttendantPayment checkout={checkout} status={status} message={message} />
  if (status === 'nok' && checkout.sale.kind === 'island')
    return <IslandPaymentRejected message={message} isTaken={payment.isTaken} />
  if (status === 'nok') return <PaymentRefused message={message} />
  return <PaymentProcessing text={message || undefined} />
})

/** "Reintentar pago" returns to the checkout below, with all its choices. */
const PaymentRefused = ({message}: {message: string}) => (
  <PicturePage
    stays
    title={message || 'No fue posible realizar el pago'}
    picture="lib/assets/attenuator_trx_rejected.png"
    bottom={<LeaveOrRetry />}
  />
)

const LeaveOrRetry = () => (
  <>
    <OrvelButton label="Entendido" wide style={OrvelButtonStyle.outlined} onPressed={leaveService} />
    <OrvelButton label="Reintentar pago" wide onPressed={closeRoute} />
  </>
)

/**
 * If the bank has refused the payment, another card may work. If the order was not accepted, the sale can't be paid any
 * more.
 */
function IslandPaymentRejected({message, isTaken}: {message: string; isTaken: boolean}) {
  const canRetry = !!message && isTaken
  const texts = [message, !canRetry && 'Solicita un nuevo QR al atendedor ']
  return (
    <PicturePage
      stays
      title={'No fue posible\nrealizar el pago'}
      picture="retry_payment.svg"
      text={texts.filter(Boolean).join('\n')}
      bottom={canRetry ? <LeaveOrRetry /> : <OrvelButton label="Entendido" wide onPressed={leaveService} />}
    />
  )
}

/** The state of a payment that the attendant takes in person. */
function AttendantPayment({
  checkout,
  status,
  message,
}: {
  checkout: FuelCheckout
  status: 'processing' | 'ok' | 'nok'
  message: string
}) {
  if (status === 'nok') return <PaymentRefused message={message} />
  if (status === 'processing') {
    return (
      <PicturePage
        stays
        title="¡Realiza tu pago con el atendedor!"
        picture="lib/assets/attenuator_trx.png"
        text={'Espera tu comprobante de pago\ny evaluación de servicio'}
      >
        <View style={styles.loader}>
          <OrvelLoader size={72} />
        </View>
      </PicturePage>
    )
  }
  const rate = () => continueWithRoulette('Evaluar experiencia', () => continueAfterApproval(checkout))
  return (
    <PicturePage
      stays
      title={message || 'Recibimos tu pago'}
      picture="lib/assets/attenuator_trx.png"
      text={'Encuentra tu comprobante de pago en\nunos minutos dentro de tu historial'}
      bottom={
        <>
          <OrvelButton label="Ir al Home" wide style={OrvelButtonStyle.outlined} onPressed={() => returnHome()} />
          {/* The back end's list of grades has one for each star. */}
          {userDataState.current.evaluaciones.length > 0 && (
            <OrvelButton label="Evaluar experiencia" wide onPressed={rate} />
          )}
        </>
      }
    />
  )
}

const styles = StyleSheet.create({loader: {marginTop: 24}})
