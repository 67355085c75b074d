import {observer} from 'mobx-react-lite'
import {OrvelInfoBanner} from '../../../design/notices/OrvelInfoBanner'
import {userDataState} from '../../../session/appState'
import {attendantMethod, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {AddPaymentMethodTile, CheckoutMethods, enrolCard} from '../../payments'
import {logAttended} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'

const origin = {origen: 'checkout / modalMetodosPago'}

/** With what the sale is paid; an attendant also takes the money by hand. */
export const FuelPaymentMethodSection = observer(function FuelPaymentMethodSection({
  checkout,
}: {
  checkout: FuelCheckout
}) {
  const {method, sale, takesAttendant} = checkout
  const isAttended = sale.road === 'attended'
  const choose = (chosen: PaymentMethod) => {
    if (isAttended) logAttended('cambiarMetodoPago', origin)
    return checkout.choose(chosen)
  }
  const add = async () => {
    if (isAttended) logAttended('agregarTarjetaInicio', origin)
    const card = await enrolCard()
    if (card) await checkout.choose(card)
    return undefined
  }
  const hasNone = !userDataState.current.formasDePago.length
  return (
    <CheckoutMethods
      payee="fuel"
      chosen={method}
      onChoose={choose}
      addMethod={add}
      others={takesAttendant ? [attendantMethod] : undefined}
      pesos={checkout.total}
    >
      {hasNone && !!method && <AddPaymentMethodTile onPress={add} />}
      {sale.road === 'selfService' && method && (
        <OrvelInfoBanner iconName="info_circle.svg" text={refundNote(method)} />
      )}
    </CheckoutMethods>
  )
})

const collectsChange = new Set(['RedCompra', 'Prepago', 'CRUT'])

/** What happens with the money of what is not loaded. */
const refundNote = ({kind, name}: PaymentMethod) =>
  kind === 'bes' || collectsChange.has(name)
    ? 'Si cargas menos, podrás cobrar tu vuelto con el código que aparece en tu comprobante de compra.'
    : 'Si cargas menos combustible, devolvemos tu dinero de manera automática.'
