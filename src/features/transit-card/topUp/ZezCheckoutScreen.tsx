/*
 * Shows a single top-up for a last look before it is paid. Card, amount and method come from the
 * route's params and can't be changed here; going back closes the page. Paying hands the same
 * params to payTopUp, so what is charged is what the page shows.
 */
import {StyleSheet, Text, View} from 'react-native'
import {closeRoute, type Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {titleTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {useBusyGuard} from '@/design/useBusyGuard'
import {pesos} from '@/values/thousands'
import {CheckoutHeading, CheckoutSummary, PaymentMethodTile} from '@/features/payments'
import {tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'
import {payTopUp} from './payTopUp'

export function ZezCheckoutScreen({route}: {route: {params: Routes['/zez/pago']}}) {
  const {method, card, pesos: amount} = route.params
  // The button gets the guarded function, not payTopUp itself, because a second tap during a
  // payment must not start another.
  const pay = useBusyGuard(() => payTopUp(route.params))
  const goBack = () => {
    tagZez('Checkout_Volver')
    closeRoute()
  }
  // The method's tile gets an empty action, so it offers no change. Subtotal and total are the
  // same amount, as nothing is added to it.
  return (
    <ZezScreen
      title="Detalle de compra"
      onControl={goBack}
      background={kitBannerBlue}
      bottom={<OrvelButton label={`Pagar ${pesos(amount)}`} wide onPressed={pay} />}
      contentStyle={styles.page}
    >
      <View>
        <CheckoutHeading title="Tus productos" />
        <Tile
          picture="zez_logo.svg"
          title="Mi carga zez!"
          text={`N° ${card.tarjetaId}`}
          end={<Text style={titleTextStyle16(kitNavyText)}>{pesos(amount)}</Text>}
        />
      </View>
      <View>
        <CheckoutHeading title="Método de pago" />
        <PaymentMethodTile method={method} action={<View />} />
      </View>
      <CheckoutSummary
        rows={[
          {label: 'Subtotal', pesos: amount},
          {label: 'Total a pagar', pesos: amount, kind: 'total'},
        ]}
      />
    </ZezScreen>
  )
}

const styles = StyleSheet.create({page: {rowGap: 24}})
