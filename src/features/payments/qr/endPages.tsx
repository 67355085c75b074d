import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {replaceRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {PicturePage} from '../../../design/PicturePage'
import {resetToHome} from '../../../session/home'
import {openGenericScanner} from '../../scanner'
import {reloadPaymentMethods} from '../waysToPay'
import type {QrPaymentError} from './qrApi'
import {logNoMethods} from './qrEvents'
import type {QrPayment} from './QrPayment'

type EndPageProps = {
  picture?: string
  title: string
  text: string
  link: string
  onLink?: () => unknown
  label: string
  onPress: () => unknown
}

const EndPage = ({
  picture = 'icon_error_recover_account.svg',
  link,
  onLink = resetToHome,
  label,
  onPress,
  ...texts
}: EndPageProps) => (
  <PicturePage
    stays
    picture={picture}
    {...texts}
    bottom={
      <>
        <OrvelButton label={link} style={OrvelButtonStyle.text} wide onPressed={onLink} />
        <OrvelButton label={label} wide onPressed={onPress} />
      </>
    }
  />
)

const scanAgain = {label: 'Escanear otro código QR', onPress: () => openGenericScanner()}

export const readErrorTitle = 'Ha ocurrido un error'
export const readErrorText = ({code, message}: QrPaymentError) =>
  code === 1 ? message : 'Intenta escanear otro\ncódigo QR'

export const UnreadablePage = ({error}: {error: QrPaymentError}) => (
  <EndPage title={readErrorTitle} text={readErrorText(error)} link="Ir al inicio" {...scanAgain} />
)

/** Goes on by itself once the person has added a card. */
export const NoMethodsPage = observer(function NoMethodsPage({payment}: {payment: QrPayment}) {
  const hasMethods = payment.methods.length > 0
  useEffect(() => logNoMethods(payment.qrId), [payment])
  useEffect(() => {
    if (hasMethods) void payment.read()
  }, [hasMethods, payment])
  return (
    <EndPage
      picture="img_no_payment_method.svg"
      title="No tienes tarjetas"
      text="Para continuar, debes agregar una tarjeta de débito, crédito o prepago."
      link="Salir"
      label="Agregar tarjeta"
      onPress={() => reloadPaymentMethods()}
    />
  )
})

export function RefusedPage({error: {code, message}, wasStarted}: {error: QrPaymentError; wasStarted: boolean}) {
  const [title, text] = wasStarted
    ? ['Ha ocurrido un error\n al realizar el pago', 'La transacción ha fallado, solicita un\n nuevo código QR.']
    : ['Ha ocurrido un error\nal iniciar el pago', 'La transacción falló, genera un nuevo QR.']
  return (
    <EndPage
      title={code === 1 && wasStarted ? 'No se ha podido realizar\n el pago' : title}
      text={code === 1 ? message : text}
      link="Volver a inicio"
      {...scanAgain}
    />
  )
}

export const UnclearPage = () => (
  <EndPage
    picture="time_quarter.svg"
    title="Tu pago sigue en proceso"
    text="Aún no sabemos si se completó. Revisa tu historial antes de pagar otra vez."
    link="Volver a inicio"
    label="Ver historial"
    onPress={() => replaceRoute('/transaction_history')}
  />
)
