import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {BackGuard} from '../../../design/overlays/BackGuard'
import {closeRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {useScreenSize} from '../../../design/screen'
import {bodyTextStyle16, buildTextStyle} from '../../../design/text'
import {returnHome} from '../../../session/home'
import {UnclearPage} from '../../payments'
import {fuelPayment} from '../fuelPayment'
import {openExperience} from './receipt'

/** Follows a payment to its end; nobody leaves it before. */
export const PaymentStatusScreen = observer(function PaymentStatusScreen() {
  const {payment, checkout} = fuelPayment()
  if (!payment) return <Screen />
  const {status, message, mode} = payment
  if (status === 'unknown') return <UnclearPage onAsk={payment.askAgain} />
  if (mode === 'attenuator') return <AttendantPayment status={status} message={message} />
  if (status === 'nok' && checkout?.sale.road === 'island') return <IslandPaymentRejected />
  if (status === 'nok') return <PaymentRefused message={message} />
  if (status === 'ok') {
    return (
      <StatusPage
        title={message}
        picture="lib/assets/checktrx.png"
        buttons={<OrvelButton label="Entendido" wide onPressed={() => returnHome()} />}
      />
    )
  }
  return (
    <StatusPage
      title={'Esto estará listo en un abrir \ny cerrar de ojos'}
      text={message || 'Estamos procesando tu transacción bajo un sistema de pago seguro.'}
      isWaiting
    />
  )
})

const failed = 'lib/assets/attenuator_trx_rejected.png'

/** The checkout still lies under this page, with everything that was chosen there. */
const PaymentRefused = ({message}: {message: string}) => (
  <StatusPage
    title={message}
    picture={failed}
    buttons={
      <>
        <OrvelButton label="Entendido" wide style={OrvelButtonStyle.outlined} onPressed={() => returnHome()} />
        <OrvelButton label="Reintentar pago" wide onPressed={closeRoute} />
      </>
    }
  />
)

const IslandPaymentRejected = () => (
  <StatusPage
    title={'No fue posible\nrealizar el pago'}
    picture="retry_payment.svg"
    text="Solicita un nuevo QR al atendedor "
    buttons={<OrvelButton label="Entendido" wide onPressed={() => returnHome()} />}
  />
)

/** The money changes hands at the station. */
function AttendantPayment({status, message}: {status: 'processing' | 'ok' | 'nok'; message: string}) {
  if (status === 'nok') return <PaymentRefused message={message} />
  if (status === 'processing') {
    return (
      <StatusPage
        title="¡Realiza tu pago con el atendedor!"
        picture="lib/assets/attenuator_trx.png"
        text={'Espera tu comprobante de pago\ny evaluación de servicio'}
        isWaiting
      />
    )
  }
  return (
    <StatusPage
      title={message}
      picture="lib/assets/attenuator_trx.png"
      text={'Encuentra tu comprobante de pago en\nunos minutos dentro de tu historial'}
      buttons={
        <>
          <OrvelButton label="Ir al Home" wide style={OrvelButtonStyle.outlined} onPressed={() => returnHome()} />
          <OrvelButton label="Evaluar experiencia" wide onPressed={openExperience} />
        </>
      }
    />
  )
}

type StatusPageProps = {title: string; picture?: string; text?: string; isWaiting?: boolean; buttons?: ReactNode}

function StatusPage({title, picture, text, isWaiting = false, buttons}: StatusPageProps) {
  const {width} = useScreenSize()
  return (
    <Screen
      hasBack={false}
      contentStyle={styles.page}
      bottom={buttons && <View style={styles.buttons}>{buttons}</View>}
    >
      <BackGuard onBack={() => {}} />
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 22, weight: 700}), styles.text]}>
        {title}
      </Text>
      {!!picture && <Picture name={picture} width={width * 0.45} height={width * 0.45} />}
      {isWaiting && <OrvelLoader size={width / (picture ? 5 : 4)} />}
      {!!text && (
        <Text role={isWaiting ? 'status' : undefined} style={[bodyTextStyle16(kitGreyText), styles.text]}>
          {text}
        </Text>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 32},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
