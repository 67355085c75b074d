import {useEffect} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {DetailHeaderImage, FloatingCloseButton} from '../../../design/DetailHeaderImage'
import {closeRoute} from '../../../design/navigation'
import {kitGreyText, kitNavyText, kitWhite} from '../../../design/palette'
import {buildTextStyle, titleTextStyle} from '../../../design/text'
import {storeRemoteSettings} from '../../../session/remoteSettings'
import {formatDateAtTime, parseDate} from '../../../values/dates'
import {Foot} from '../controls/Foot'
import {StoreButton} from '../controls/StoreButton'
import {redeemCampaign} from '../quickRedemption/redeemCampaign'
import type {StorePromotion} from '../storeApi'
import {logComponent} from '../storeEvents'
import {storeModule} from '../StoreModule'

type StorePromotionScreenProps = {route: {params: {promotion: StorePromotion; showsAction: boolean}}}

export function StorePromotionScreen({route: {params}}: StorePromotionScreenProps) {
  const {promotion, showsAction} = params
  const {codigoPromocion, descripcionPromocion, promocionUniversal, cantidad} = promotion
  const canRedeem = storeRemoteSettings.promotionCallToAction && !promocionUniversal && cantidad === undefined
  useEffect(() => {
    if (!canRedeem) return
    logComponent('carga_componente_ok', 'tieTx', 'boton_loQuieroPromocion', {
      tienda: storeModule().visit?.catalogueId ?? '',
      promocion_id: codigoPromocion,
      promocion_descripcion: descripcionPromocion,
    })
  }, [canRedeem, codigoPromocion, descripcionPromocion])
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <DetailHeaderImage imageUrl={promotion.codigoImagenGrande} />
        <View style={styles.texts}>
          <Text role="heading" style={titleTextStyle()}>
            {promotion.titulo}
          </Text>
          <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>{descripcionPromocion}</Text>
          <Text style={buildTextStyle({color: kitGreyText, size: 14})}>{promotion.descripcionPromocionLarga}</Text>
          <Text style={buildTextStyle({color: kitGreyText, size: 10})}>{validity(promotion)}</Text>
        </View>
      </ScrollView>
      <FloatingCloseButton onPressed={closeRoute} />
      {showsAction && canRedeem && !storeModule().isReadOnly && (
        <Foot>
          <View style={styles.action}>
            <StoreButton label="¡Lo quiero!" onPress={() => redeemCampaign(promotion)} />
          </View>
        </Foot>
      )}
    </View>
  )
}

/** Says nothing where a day is not known. */
const validity = ({fechaCreacion: from, fechaExpiracion: until}: StorePromotion) =>
  parseDate(from) && parseDate(until)
    ? `Promoción válida desde el ${formatDateAtTime(from)} hasta el ${formatDateAtTime(until)}`
    : ''

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  content: {paddingBottom: 32},
  texts: {padding: 20, rowGap: 12},
  action: {flex: 1},
})
