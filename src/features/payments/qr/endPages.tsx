/*
 * Draws the pages on which a QR payment stops without being approved, all on the same end page
 * layout. An unreadable code and a refused payment both offer to scan again or go home, while a
 * user without cards can still carry on with the same payment. The title and text for a read error
 * are shared with the dialog of `startQrPayment`, so both places say the same.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {leaveService, returnHome} from '@/session/home'
import {openGenericScanner} from '@/features/scanner'
import {EndPage} from '../checkout/EndPage'
import {openPaymentMethods} from '../waysToPay'
import type {QrPaymentError} from './qrApi'
import type {QrPayment} from './QrPayment'

const scanAgain = {
  picture: 'icon_error_recover_account.svg',
  onLink: returnHome,
  label: 'Escanear otro código QR',
  onPress: () => openGenericScanner(),
}

export const readErrorTitle = 'Ha ocurrido un error'
/**
 * The message reaches the user for code 1 alone, and only if it is not empty. Code 5 with a
 * message, or an error without a code, gives the fixed text.
 */
export const readErrorText = ({code, message}: QrPaymentError) =>
  (code === 1 && message) || 'Intenta escanear otro\ncódigo QR'

export const UnreadablePage = ({error}: {error: QrPaymentError}) => (
  <EndPage title={readErrorTitle} text={readErrorText(error)} link="Ir al inicio" {...scanAgain} />
)

/** Continues by itself once the user has added a card. */
export const NoMethodsPage = observer(function NoMethodsPage({payment}: {payment: QrPayment}) {
  const hasMethods = payment.methods.length > 0
  // Depends on whether there are methods, not on how many: going from 0 to 1 reads the payment
  // again, going from 1 to 2 does not.
  useEffect(() => {
    if (hasMethods) void payment.read()
  }, [hasMethods, payment])
  return (
    <EndPage
      picture="img_no_payment_method.svg"
      title="No tienes tarjetas"
      text="Para continuar, debes agregar una tarjeta de débito, crédito o prepago."
      link="Salir"
      onLink={leaveService}
      label="Agregar tarjeta"
      onPress={() => openPaymentMethods()}
    />
  )
})

export function RefusedPage({error: {code, message}, wasStarted}: {error: QrPaymentError; wasStarted: boolean}) {
  const [title, text] = wasStarted
    ? ['Ha ocurrido un error\n al realizar el pago', 'La transacción ha fallado, solicita un\n nuevo código QR.']
    : ['Ha ocurrido un error\nal iniciar el pago', 'La transacción falló, genera un nuevo QR.']
  // Unlike a read error, a refusal shows its message whatever the code. With code 502, an empty
  // message and `wasStarted` true, both title and text are the fixed ones for a payment that
  // failed while being made.
  return (
    <EndPage
      title={code === 1 && wasStarted ? 'No se ha podido realizar\n el pago' : title}
      text={message || text}
      link="Volver a inicio"
      {...scanAgain}
    />
  )
}
