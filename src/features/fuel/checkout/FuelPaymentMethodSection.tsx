/*
 * Lets the user see, change or add the payment method of a fuel sale, both before payment and for
 * a retry. Both components observe the same checkout and hand a new choice to checkout.choose, so
 * neither keeps a selection of its own. Adding a card goes through addCard in both, which enrols
 * the card and chooses it in one go. The section also explains refunds, but only for a
 * self-service sale whose pump status is adjustable and once a method is chosen.
 */
import {observer} from 'mobx-react-lite'
import {View} from 'react-native'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {userDataState} from '@/session/appState'
import {attendantMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {
  AddPaymentMethodTile,
  CheckoutHeading,
  CheckoutMethods,
  enrolCard,
  pickPaymentMethod,
  SelectedMethodCard,
} from '@/features/payments'
import {logAttended} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'

type Props = {checkout: FuelCheckout}

const origin = {origen: 'checkout / modalMetodosPago'}

/**
 * Logs before the enrolment begins, so an attempt that the user abandons is logged as well.
 * Without a card the earlier choice stays. The result is undefined even after success, because
 * checkout.choose has already taken the card.
 */
async function addCard(checkout: FuelCheckout) {
  if (checkout.sale.kind === 'attended') logAttended('agregarTarjetaInicio', origin)
  const card = await enrolCard()
  if (card) await checkout.choose(card)
  return undefined
}

/**
 * Gives undefined instead of an empty list when the attendant can't be paid.
 */
const othersOf = ({takesAttendant}: FuelCheckout) => (takesAttendant ? [attendantMethod] : undefined)

/** The payment method of a sale. Attended refuellings can also be paid to the attendant. */
export const FuelPaymentMethodSection = observer(function FuelPaymentMethodSection({checkout}: Props) {
  const {method, sale} = checkout
  // Only calls that pass isFromList as true are logged as a change of method; the flag is false by
  // default.
  const choose = (chosen: PaymentMethod, isFromList = false) => {
    if (isFromList && sale.kind === 'attended') logAttended('cambiarMetodoPago', origin)
    return checkout.choose(chosen)
  }
  const add = () => addCard(checkout)
  // Looks at the stored methods and not at the chosen one. Both can differ: with nothing stored, a
  // method may still be chosen, and then the extra tile below offers to add one.
  const hasNone = !userDataState.current.formasDePago.length
  return (
    <CheckoutMethods
      payee="fuel"
      chosen={method}
      onChoose={choose}
      addMethod={add}
      others={othersOf(checkout)}
      pesos={checkout.total}
      hasOptionalBalance
      promotesWallet={false}
    >
      {hasNone && !!method && <AddPaymentMethodTile onPress={add} />}
      {sale.kind === 'selfService' && checkout.visit?.status?.esAjustable && method && (
        <OrvelInfoBanner iconName="info_circle.svg" text={refundNote(method)} />
      )}
    </CheckoutMethods>
  )
})

/** The payment method for another try after a refusal, which the user can change. */
export const FuelRetryMethod = observer(function FuelRetryMethod({checkout}: Props) {
  const {method, total} = checkout
  const add = () => addCard(checkout)
  const change = async () => {
    const options = {payee: 'fuel', chosen: method, others: othersOf(checkout), pesos: total} as const
    // A result without a method leaves the checkout's current choice as it is.
    const chosen = await pickPaymentMethod({...options, addMethod: add})
    if (chosen) await checkout.choose(chosen)
  }
  if (!method) return <AddPaymentMethodTile onPress={add} />
  return (
    <View>
      <CheckoutHeading title="Método de pago" />
      <SelectedMethodCard payee="fuel" method={method} onChange={change} />
    </View>
  )
})

/**
 * Compared with the method's name, whereas 'bes' is compared with its kind. Methods matched either
 * way get the note about collecting change with a code; the others get the note about an automatic
 * refund.
 */
const collectsChange = new Set(['RedCompra', 'Prepago', 'CRUT'])

/** Returns how the user gets back the money for fuel that they don't take. */
const refundNote = ({kind, name}: PaymentMethod) =>
  kind === 'bes' || collectsChange.has(name)
    ? 'Si cargas menos, podrás cobrar tu vuelto con el código que aparece en tu comprobante de compra.'
    : 'Si cargas menos combustible, devolvemos tu dinero de manera automática.'
