import {StyleSheet, Text, View} from 'react-native'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {showAlert, showMessage} from '@/design/dialogs'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14} from '@/design/text'
import {tellUnmade} from '@/network/change'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import {authoriseMethod, enrolCard} from '@/features/payments'
import {openWallet} from '@/features/wallet'
import {loadParkingHome} from '../start/loadParkingHome'
import {changeParkingPaymentMethod, type PaymentChoice} from '../parkingChanges'
import {parkingHome} from '../ParkingHome'

/**
 * Returns the payment method in the form in which requests send it. For the wallet it contains an authorisation for
 * later charges. Returns `undefined` when the user does not authorise them.
 */
export async function toPaymentChoice(
  method: PaymentMethod,
  {isRegistration = false} = {},
): Promise<PaymentChoice | undefined> {
  const authorised = await authoriseMethod(method, 0, {
    isSubscription: true,
    tellClosed: () => (isRegistration ? offerWallet() : showMessage(closedWallet)),
    announce: isRegistration ? announcePin : undefined,
  })
  if (!authorised) return undefined
  const choice = {idFormaPago: method.code, tipo_forma_pago: PaymentType[method.kind]}
  return authorised.wallet ? {...choice, data_billetera: authorised.wallet} : choice
}

const closedWallet = {message: 'Tu sesión de Orvel Pay no esta activa', primaryLabel: 'Entendido'}

const offerWallet = () =>
  showAlert({
    kind: 'prompt',
    message: 'Tu sesión de Orvel Pay se encuentra inactiva, para seguir debes activar tu cuenta',
    primaryLabel: 'Ir a Orvel Pay',
    onPrimary: openWallet,
  })

/** Announces the PIN page, which opens next, even if the user closes this sheet without its button. */
function announcePin() {
  const {answered, close} = ask(
    answer => (
      <Sheet onClose={answer} radius={18}>
        <View style={styles.close}>
          <SheetHeader />
        </View>
        <Picture name="lock_banner.svg" width="100%" height={176} fit="cover" />
        <View style={styles.sheet}>
          <DialogTitle text="Al continuar ingresarás tu PIN de Orvel Pay" />
          <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
            Al tener Orvel Pay cómo método favorito, por seguridad te pediremos que ingreses tu PIN.
          </Text>
          <OrvelButton label="Continuar" wide onPressed={() => close()} />
        </View>
      </Sheet>
    ),
    'sheet',
  )
  return answered
}

/** Returns `true` when the method now pays for parking. Failures are shown to the user. */
export async function setParkingPaymentMethod(method: PaymentMethod): Promise<boolean> {
  const choice = await toPaymentChoice(method)
  if (!choice) return false
  const answer = await changeParkingPaymentMethod(choice)
  if (answer.kind === 'answer') {
    parkingHome().setPaymentMethod(method.code)
    return true
  }
  // An order does not name the payment method. While it is unknown which one parking charges, nothing can be paid.
  if (answer.kind === 'lost') parkingHome().setPaymentMethod()
  await tellUnmade(answer, {
    title: '',
    message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.',
    whether: 'cambió tu método de pago',
    next: 'Elígelo otra vez antes de pagar.',
  })
  return false
}

/** Adds a card and makes it pay for parking. */
export async function enrolCardAndAdoptForParking(): Promise<void> {
  const added = await enrolCard()
  if (added && (await setParkingPaymentMethod(added))) await loadParkingHome()
}

const styles = StyleSheet.create({
  close: {position: 'absolute', top: 20, right: 24, zIndex: 1},
  sheet: {padding: 24, rowGap: 24},
  text: {textAlign: 'center'},
})
