import {observer} from 'mobx-react-lite'
import {View} from 'react-native'
import {OrvelInfoBanner} from '../../../design/OrvelInfoBanner'
import {userDataState} from '../../../session/appState'
import type {PaymentForm} from '../../../session/userData'
import {AddPaymentMethodTile, enrolCard, PaymentMethodTile, pickPaymentMethod} from '../../payments'
import {logAttended} from '../fuelEvents'
import {attendantMethod, type FuelCheckout} from './FuelCheckout'
import {Section} from './Section'

/** The wallet, and whatever else is chosen now; the rest is in the sheet behind "Cambiar". */
export const FuelPaymentMethodSection = observer(function FuelPaymentMethodSection({
  checkout,
}: {
  checkout: FuelCheckout
}) {
  const {formasDePago: methods, pagoAtendedor} = userDataState.current
  const {method, sale} = checkout
  const isAttended = sale.road === 'attended'
  const wallet = methods.find(({TipoFormaPago}) => TipoFormaPago === 'wallet')
  const takesAttendant = isAttended && pagoAtendedor

  const choose = (chosen: PaymentForm) => {
    if (chosen.CodigoFormaPago !== method?.CodigoFormaPago) void checkout.choose(chosen)
  }
  const change = async () => {
    const chosen = await pickPaymentMethod({chosen: method, others: takesAttendant ? [attendantMethod] : undefined})
    if (!chosen) return
    if (isAttended) logAttended('cambiarMetodoPago', {origen: 'checkout / modalMetodosPago'})
    choose(chosen)
  }
  const add = async () => {
    if (isAttended) logAttended('agregarTarjetaInicio', {origen: 'checkout / modalMetodosPago'})
    const added = await enrolCard()
    if (added) choose(added)
  }
  const tile = (shown: PaymentForm) => (
    <PaymentMethodTile
      method={shown}
      isChosen={shown.CodigoFormaPago === method?.CodigoFormaPago}
      onPress={() => choose(shown)}
    />
  )
  const hasAny = methods.length > 0 || takesAttendant
  const other = method && method !== wallet ? method : undefined
  return (
    <Section title="Método de pago" link={{label: 'Cambiar', onPress: hasAny ? change : undefined}}>
      <View role="radiogroup" aria-label="Método de pago" style={{rowGap: 10}}>
        {wallet && tile(wallet)}
        {other && tile(other)}
        {!methods.length && takesAttendant && !other && tile(attendantMethod)}
      </View>
      {!methods.length && <AddPaymentMethodTile onPress={add} />}
      {sale.road === 'selfService' && method && (
        <OrvelInfoBanner iconName="info_circle.svg" text={refundNote(method)} />
      )}
    </Section>
  )
})

const collectsChange = new Set(['RedCompra', 'Prepago', 'CRUT'])

/** What happens with the money of what is not loaded. */
export const refundNote = ({TipoFormaPago, descripcion_3}: PaymentForm) =>
  TipoFormaPago === 'bes' || collectsChange.has(descripcion_3)
    ? 'Si cargas menos, podrás cobrar tu vuelto con el código que aparece en tu comprobante de compra.'
    : 'Si cargas menos combustible, devolvemos tu dinero de manera automática.'
