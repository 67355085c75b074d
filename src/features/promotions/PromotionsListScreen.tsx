import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showMessage} from '../../design/dialogs'
import {openRoute} from '../../design/navigation'
import {kitGreyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {PromotionImage} from '../../design/purchases/PromotionCard'
import {Screen} from '../../design/Screen'
import {Tap} from '../../design/Tap'
import {bodyTextStyle16} from '../../design/text'
import {triggerInAppMessage} from '../../platform/services/inAppMessages'
import {orderHomePromotions} from '../home'
import {refreshCampaigns} from '../../session/refreshCampaigns'

async function refresh() {
  if (await refreshCampaigns()) return
  const message =
    '😕 Lo sentimos ha ocurrido un error obteniendo los datos de tus promociones, por favor revisa tu conexión'
  await showMessage({message, primaryLabel: 'Entendido'})
}

export const PromotionsListScreen = observer(function PromotionsListScreen() {
  useEffect(() => {
    triggerInAppMessage('visualizacion_promociones')
    void refresh()
  }, [])
  const promotions = orderHomePromotions()
  if (!promotions.length) {
    return (
      <Screen title="Promociones" contentStyle={styles.nothing}>
        <Picture name="lib/assets/no_promotion_placeholder.png" width="70%" />
        <Text style={bodyTextStyle16(kitGreyText)}>Por ahora no hay promociones</Text>
      </Screen>
    )
  }
  return (
    <Screen title="Promociones" margin={16 - gap / 2} contentStyle={styles.grid}>
      {promotions.map(promotion => (
        <View key={promotion.IdPromocion} style={styles.tile}>
          <Tap
            onPress={() => openRoute('/promotion_detail', {promotion})}
            label={promotion.TituloPromocion}
            style={styles.card}
          >
            <PromotionImage promotion={promotion} />
          </Tap>
        </View>
      ))}
    </Screen>
  )
})

const gap = 9

const styles = StyleSheet.create({
  nothing: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  grid: {flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', paddingTop: 16 - gap / 2},
  tile: {width: '50%', aspectRatio: 0.75, padding: gap / 2},
  card: {flex: 1},
})
