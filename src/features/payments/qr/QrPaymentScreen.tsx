/*
 * Takes the user through one QR payment on a single screen, drawing the page that fits the
 * payment's current step. The payment object holds the state; the screen observes its step and
 * hands the same object to the pages that act on it. A payment that still has to be read is read
 * once the screen has mounted. After approval, the last page leads on to the receipt.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitNavyText} from '../../../design/palette'
import {PicturePage} from '../../../design/PicturePage'
import {Screen} from '../../../design/Screen'
import {buildTextStyle, scaledDimension} from '../../../design/text'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {openPaymentReceipt} from '../../history'
import {AddMethodScreen, MethodNotAdmittedScreen} from './AddMethodScreens'
import {QrCheckoutScreen} from './QrCheckoutScreen'
import {NoMethodsPage, RefusedPage, UnclearPage, UnreadablePage} from './endPages'
import {logReceiptView} from './qrEvents'
import {QrPayment} from './QrPayment'
import {takeReadPayment} from './startQrPayment'

/** The whole way from a merchant's code to the receipt; each step takes the place of the one before. */
export const QrPaymentScreen = observer(function QrPaymentScreen({route}: {route: {params: {qrId: string}}}) {
  const {qrId} = route.params
  // The function form runs on the first render alone, so later renders keep the same payment and
  // its progress. A change of `qrId` on a mounted screen therefore does not start another payment.
  const [payment] = useState(() => takeReadPayment(qrId) ?? new QrPayment(qrId, true))
  useEffect(() => {
    // A payment that was read beforehand arrives in a later step and is not read twice. The effect
    // depends on the payment, not on its step, so moving between steps does not run it again.
    if (payment.step.kind === 'reading') void payment.read()
  }, [payment])

  // Reading the step during render is what makes the observer draw again when the step is
  // replaced. The single local also lets the switch narrow it, so that `error` is available in the
  // cases that use it.
  const {step} = payment
  switch (step.kind) {
    case 'reading':
      return <Waiting text="" isLeft />
    case 'starting':
      return <Waiting text="Estamos iniciando tu pago..." />
    case 'processing':
      return <Waiting text="Procesando el pago..." />
    case 'noMethods':
      return <NoMethodsPage payment={payment} />
    case 'unreadable':
      return <UnreadablePage error={step.error} />
    case 'notAdmitted':
      return <MethodNotAdmittedScreen payment={payment} />
    case 'addingMethod':
      return <AddMethodScreen payment={payment} />
    case 'checkout':
      return <QrCheckoutScreen payment={payment} />
    case 'refused':
      // The step itself carries `error` and `wasStarted`, the two properties that the page needs.
      return <RefusedPage {...step} />
    case 'unclear':
      return <UnclearPage />
    case 'approved':
      return <ApprovedPage payment={payment} />
  }
})

/** Whoever has paid cannot leave: only a code that is still being read can be given up. */
const Waiting = ({text, isLeft = false}: {text: string; isLeft?: boolean}) => (
  <Screen hasBack={isLeft} onBack={isLeft ? undefined : () => {}} contentStyle={styles.waiting}>
    <OrvelLoader size={48} />
    {scaledDimension(1)}
    <Text role="status" style={[buildTextStyle({color: kitNavyText, size: 20, weight: 500}), styles.centred]}>
      {text}
    </Text>
  </Screen>
)

/**
 * Takes the sale as it is when the page is drawn. The page is no observer itself, so the sale must
 * be set by the time the step becomes `approved`.
 */
function ApprovedPage({payment: {sale}}: {payment: QrPayment}) {
  const finish = useBusyGuard(async () => {
    if (!sale) return
    // Logged before the receipt opens, so the event is sent even if opening it then fails.
    logReceiptView(sale)
    await openPaymentReceipt(sale.data_comercio.fidelidad_codigo_empresa, sale.transaccion_id)
  })
  return (
    <PicturePage
      stays
      picture="lib/assets/checktrx.png"
      title="¡Aprobadísimo!"
      titleSize={28}
      text={'Ya está listo tu pago, presiona continuar\n para ver tu comprobante.'}
      bottom={<OrvelButton label="Continuar" wide onPressed={finish} />}
    />
  )
}

const styles = StyleSheet.create({
  waiting: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  centred: {textAlign: 'center'},
})
