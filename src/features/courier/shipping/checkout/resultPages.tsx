/*
 * Holds the texts and buttons of the pages shown during and after a payment, and when no price
 * could be had. The `show` functions return the result of `showResult`, so the caller learns which
 * button was chosen and decides what follows; no navigation happens here. Changing a button's role
 * therefore means changing its caller too.
 */
import {afterMessage, ApprovedPage, PaymentWaiting} from '@/features/payments'
import {showResult, wentWrong} from '../../ResultPage'
import {noAnswer} from '../../courierApi'
import {logShippingView} from '../../shippingEvents'

/** The user can't leave this page, which closes by itself. */
export const PaymentProcessingPage = ({isPaidByReceiver}: {isPaidByReceiver: boolean}) => (
  <PaymentWaiting
    isProtected
    title={isPaidByReceiver ? 'Estamos ingresando tu envío' : 'Estamos autorizando tu pago'}
    text={
      isPaidByReceiver
        ? 'Por favor, no salgas de la app para continuar tu envío'
        : 'Por favor, no salgas de la app para continuar la transacción.'
    }
  />
)

export const PaymentApprovedPage = () => <ApprovedPage />

/**
 * Used where the method itself was the problem; `showEnd` opens the method picker after this
 * button.
 */
const changeMethod = 'Cambiar método de pago'

/**
 * The primary button leaves for the courier home, while that of `showNoQuote` asks for the price
 * again.
 */
export const showQuoteError = (text: string) =>
  showResult({title: 'Ha ocurrido un error', text, primary: 'Ir a inicio', hasBack: true})

export const showNoQuote = () =>
  showResult({title: 'No pudimos consultar el precio', text: noAnswer, primary: 'Reintentar', hasBack: true})

/** If the back end gives a reason, the page also has a button to leave, because a retry may not help. */
export const showStartFailure = (reason: string) =>
  showResult({
    title: wentWrong,
    text: `No fue posible continuar. ${reason || 'Verifica que los datos ingresados sean los correctos.'}`,
    primary: 'Reintentar',
    secondary: reason && 'Ir a inicio',
  })

const logNotApproved = () => logShippingView(290, 'pagoNoAprobado', 'Pago no aprobado')

/**
 * Called through the same table as the other refusal pages, but leaves out the message it is
 * given.
 */
export function showPaymentError() {
  logNotApproved()
  return showResult({title: wentWrong, primary: 'Reintentar', secondary: 'Ir a inicio'})
}

export function showNotApproved(message: string) {
  logNotApproved()
  // Drops this one general sentence, by exact match, because it would tell the user nothing about
  // the refusal.
  const text = message === 'Por favor inténtalo más tarde.' ? '' : message
  return showResult({title: wentWrong, text, primary: changeMethod, secondary: 'Ir a inicio'})
}

/**
 * Has no secondary button: the back button is the way out, and the caller then gets no choice.
 */
export const showInsufficientBalance = (text: string) =>
  showResult({
    icon: 'img_payment_error.svg',
    title: 'Tu saldo es insuficiente',
    text,
    primary: changeMethod,
    hasBack: true,
  })

const unclear = 'img_time_watch.svg'
/**
 * Shared by the two pages for an unclear end, to keep the user from paying a second time.
 */
const maybePaid =
  'Es posible que el pago de tu envío ya se haya realizado. Revisa el seguimiento antes de intentar otro pago.'

export const showConnectionLost = (message?: string) =>
  showResult({
    icon: unclear,
    title: 'Se ha perdido la conexión a internet',
    text: afterMessage(message, maybePaid),
    primary: 'Revisar Seguimientos',
  })

/** Does not say that nothing was paid, because the payment may have succeeded. */
export function showPaymentTimeout(message?: string) {
  logShippingView(291, 'pagoTimeout', 'Pago timeout')
  return showResult({
    icon: unclear,
    title: 'Excediste el tiempo máximo',
    text: afterMessage(message, maybePaid),
    primary: 'Ir a inicio',
  })
}
