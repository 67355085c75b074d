import {StyleSheet, Text, View} from 'react-native'
import {closeRoute, type Routes} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {buildTextStyle, subtitleTextStyle} from '../../../design/text'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {pesos} from '../../../values/thousands'
import {tagZez} from '../zezEvents'
import {payTopUp} from './payTopUp'

export function ZezCheckoutScreen({route}: {route: {params: Routes['/zez/pago']}}) {
  const pay = useBusyGuard(() => payTopUp(route.params))
  const amount = pesos(route.params.pesos)
  const goBack = () => {
    tagZez('Checkout_Volver')
    closeRoute()
  }
  return (
    <Screen
      title="Detalle de compra"
      onBack={goBack}
      bottom={<OrvelButton label={`Pagar ${amount}`} wide onPressed={pay} />}
      contentStyle={styles.page}
    >
      <Text role="heading" style={subtitleTextStyle({color: kitNavyText})}>
        Tus productos
      </Text>
      <View style={styles.product}>
        <Line label="Mi carga zez!" value={amount} />
      </View>
      <Line label="Subtotal" value={amount} />
      <Line label="Total a pagar" value={amount} isTotal />
    </Screen>
  )
}

const Line = ({label, value, isTotal = false}: {label: string; value: string; isTotal?: boolean}) => (
  <View style={styles.line}>
    <Text style={buildTextStyle({color: isTotal ? kitNavyText : kitGreyText, weight: isTotal ? 700 : 400})}>
      {label}
    </Text>
    <Text style={buildTextStyle({color: kitNavyText, weight: isTotal ? 700 : 500})}>{value}</Text>
  </View>
)

const styles = StyleSheet.create({
  page: {rowGap: 16},
  product: {padding: 16, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16},
  line: {flexDirection: 'row', justifyContent: 'space-between'},
})
