import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {pesos} from '@/values/thousands'
import {openAccountData} from '../accountData/openAccountData'
import {firstFunding} from '../firstFunding'
import {logWalletView} from '../walletEvents'
import {wallet} from '../WalletStore'
import {Badge} from './ChoiceCard'
import {cashLimit, recommended} from './limits'

/** The top-up methods, as a part of other pages and sheets. */
export const TopUpOptions = observer(function TopUpOptions() {
  const cardLimit = pesos(wallet().limits.recargas.maximo)
  const transfer = () => openAccountData('Abonar con Transferencia')
  if (firstFunding().isOffered) {
    return (
      <View style={styles.options}>
        <WalletOptionTile
          title="Abono con transferencia"
          subtitle="Abona sin límites mensuales"
          badge={recommended}
          onPress={transfer}
        />
        <WalletOptionTile
          title="Abona con tus tarjetas"
          subtitle={`Abono mensual con tope de ${cardLimit}`}
          onPress={() => openRoute('/orvelpay/abono/tarjeta')}
        />
      </View>
    )
  }
  return (
    <View style={styles.options}>
      <Heading size={16}>Abonar dinero</Heading>
      <WalletOptionTile
        title="Abona en efectivo"
        subtitle={`Abona hasta ${pesos(cashLimit('abonoEfectivo'))} sin costo en Tindra`}
        badge={{text: 'Nuevo', color: kitBlue}}
        onPress={() => openRoute('/orvelpay/efectivo/abono')}
      />
      <WalletOptionTile
        title="Abona con transferencia"
        subtitle="Usa tus datos para transferir desde otros bancos"
        badge={recommended}
        onPress={transfer}
      />
      <WalletOptionTile
        title="Abona con tus tarjetas"
        subtitle={`Puedes abonar hasta ${cardLimit} mensual`}
        onPress={() => {
          logWalletView(137, 'cargaTarjetas', 'Carga Tarjetas')
          openRoute('/orvelpay/abono/tarjeta')
        }}
      />
    </View>
  )
})

type WalletOptionTileProps = {
  title: string
  subtitle: string
  badge?: {text: string; color: string}
  onPress: () => unknown
}

function WalletOptionTile({title, subtitle, badge, onPress}: WalletOptionTileProps) {
  return (
    <Tap onPress={onPress} reach={0} style={styles.tile}>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
          {badge && <Badge {...badge} />}
        </View>
        <Text style={captionTextStyle12(kitGreyText)}>{subtitle}</Text>
      </View>
      <Picture name="lib/assets/arrow_right.png" width={20} height={20} color={kitBlue} />
    </Tap>
  )
}

const styles = StyleSheet.create({
  options: {rowGap: 12},
  tile: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 56},
  texts: {flex: 1, rowGap: 6},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
})
