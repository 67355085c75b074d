/*
 * Offers ways to add a payment method in the middle of a QR payment. Both screens wrap the same
 * page with their own picture and text. The page shows the options whose kind the sale admits, and
 * a pressed card runs the `add` of its option. If that yields a method, the checkout opens with
 * it; otherwise the user stays on the page.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {kinds, walletMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {PaymentType} from '@/values/enumerations'
import {openWalletFor} from '@/features/wallet'
import {addableKinds, additions} from '../enrolment/additions'
import {enrol} from '../enrolment/enrol'
import type {QrPayment} from './QrPayment'

type MethodOption = {
  kind: PaymentType
  title: string
  subtitle: string
  /** Calls `goOn` with the added method, or without one. */
  add: (goOn: (added?: PaymentMethod) => void) => Promise<void>
}

/**
 * The order here is the order on the page: the wallet first, then the kinds that can be enrolled.
 * Each `kind` also serves as the React key, so two options must not share one.
 */
const options: MethodOption[] = [
  {
    kind: 'wallet',
    title: 'Orvel Pay',
    subtitle: 'Obtén beneficios exclusivos',
    // The wallet's callback receives no method, unlike `enrol` below, so the method has to be
    // looked up in the user's list.
    add: goOn =>
      openWalletFor(async () => {
        // Must finish before the list is read, or a wallet opened just now could be missing from
        // it. The result is ignored: after a failed fetch the lookup uses the list as it stands,
        // and may hand on no method.
        await fetchPaymentMethods()
        goOn(walletMethod(userDataState.current.formasDePago))
      }),
  },
  ...addableKinds.map(type => ({
    kind: additions[type].kind,
    ...additions[type].atTills,
    // `enrol` returns the new method itself, so no lookup is needed. Without a method, `goOn`
    // receives `undefined`.
    add: async (goOn: (added?: PaymentMethod) => void) => goOn(await enrol(type)),
  })),
]

/** Shown when the merchant accepts none of the user's payment methods. */
export const MethodNotAdmittedScreen = ({payment}: {payment: QrPayment}) => (
  <AddMethodPage
    payment={payment}
    picture="method_not_allowed.svg"
    text="Tus métodos de pagos actuales no están disponibles para utilizarse en este comercio."
    onClose={() => payment.openCheckout()}
  />
)

/** Shown when the user wants to add a payment method and the merchant accepts no cards. */
export const AddMethodScreen = ({payment}: {payment: QrPayment}) => (
  <AddMethodPage
    payment={payment}
    picture="card_header.svg"
    text={'Estas son las opciones disponibles\npara agregar tu nuevo método de pago'}
    onClose={() => payment.openCheckout()}
  />
)

type AddMethodPageProps = {payment: QrPayment; picture: string; text: string; onClose: () => void}

/**
 * The back action and the close control share `onClose`. Both screens above pass `openCheckout()`
 * without a method, which keeps the user's present choice.
 */
function AddMethodPage({payment, picture, text, onClose}: AddMethodPageProps) {
  return (
    <Screen hasBack={false} onBack={onClose} action={<CloseControl onPress={onClose} />} contentStyle={styles.page}>
      <View style={styles.top}>
        <Picture name={picture} width={160} height={128} />
        <Heading size={24} style={styles.centred}>
          Agrega un método de pago nuevo
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>
      </View>
      {options.map(
        option =>
          payment.admittedKinds.includes(option.kind) && (
            <OptionCard key={option.kind} option={option} payment={payment} />
          ),
      )}
    </Screen>
  )
}

function OptionCard({option: {kind, title, subtitle, add}, payment}: {option: MethodOption; payment: QrPayment}) {
  // The check of `added` matters: `openCheckout(undefined)` would fall back to its default, the
  // chosen method, and leave this page although nothing was added.
  const press = useBusyGuard(() => add(added => added && payment.openCheckout(added)))
  return (
    <Tap onPress={press} reach={0} style={styles.card}>
      <Picture name={kinds[kind].picture} width={36} height={36} />
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{subtitle}</Text>
      </View>
      <Picture name="icon_chevron_right.svg" width={20} height={20} />
    </Tap>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 12},
  top: {alignItems: 'center', rowGap: 12, marginBottom: 20},
  centred: {textAlign: 'center'},
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  texts: {flex: 1, rowGap: 2},
})
