/*
 * Shows one campaign in full: large image, title, texts and, for a promotion, its validity.
 * describeCampaign gives promotions and coupons the same id and texts, so most of the page need
 * not tell them apart. The button that redeems the campaign appears if the caller allows it,
 * isRedeemable accepts the campaign and the store is not read-only.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {DetailHeaderImage, FloatingCloseButton} from '@/design/panels/DetailHeaderImage'
import {closeRoute} from '@/design/navigation'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {bodyTextStyle14, buildTextStyle, subtitleTextStyle} from '@/design/text'
import {storeRemoteSettings} from '@/session/remoteSettings'
import {validityText} from '@/values/dates'
import {Foot} from '../controls/Foot'
import {StoreButton} from '../controls/StoreButton'
import {describeCampaign, type StoreCampaign} from '../quickRedemption/campaign'
import {redeemCampaign} from '../quickRedemption/redeemCampaign'
import {logComponent} from '../storeEvents'
import {storeModule} from '../StoreModule'

/**
 * The caller sets showsAction. The carousel of the store's home passes true, but that alone does
 * not show the button.
 */
type StorePromotionScreenProps = {route: {params: {campaign: StoreCampaign; showsAction: boolean}}}

/** The details of a promotion, or of a coupon that is being used. */
export const StorePromotionScreen = observer(function StorePromotionScreen({
  route: {params},
}: StorePromotionScreenProps) {
  const {campaign, showsAction} = params
  const {id, text, longText} = describeCampaign(campaign)
  // Decided once per render and used for both the event and the button, so the two apply the same
  // test to the campaign.
  const isOffered = isRedeemable(campaign)
  // The dependencies are plain values, so drawing again with the same campaign sends no second
  // event. It is sent again if the id or the text changes, or if the promotion becomes redeemable
  // later.
  useEffect(() => {
    if (!isOffered) return
    logComponent('carga_componente_ok', 'tieTx', 'boton_loQuieroPromocion', {
      tienda: storeModule().visit?.catalogueId ?? '',
      promocion_id: id,
      promocion_descripcion: text,
    })
  }, [isOffered, id, text])
  // The key codigoPromocion tells a promotion from a coupon and lets TypeScript accept the two
  // dates. For a coupon the text element stays empty.
  return (
    <View style={styles.page}>
      <PageScroll contentContainerStyle={styles.content}>
        <DetailHeaderImage imageUrl={campaign.codigoImagenGrande} />
        <View style={styles.texts}>
          <Heading size={28} color="#24328C">
            {campaign.titulo}
          </Heading>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{text}</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>{longText}</Text>
          <Text style={buildTextStyle({color: kitGreyText, size: 10})}>
            {'codigoPromocion' in campaign &&
              validityText('Promoción válida', campaign.fechaCreacion, campaign.fechaExpiracion)}
          </Text>
        </View>
      </PageScroll>
      <FloatingCloseButton onPressed={closeRoute} />
      {showsAction && isOffered && !storeModule().isReadOnly && (
        <Foot>
          <View style={styles.action}>
            <StoreButton label="¡Lo quiero!" onPress={() => redeemCampaign(campaign)} />
          </View>
        </Foot>
      )}
    </View>
  )
})

/**
 * A coupon fails the first test, and the remote setting can switch the button off for all
 * promotions. Universal promotions are excluded. The last test compares with undefined, so a
 * promotion with cantidad 0 is not redeemable here, just like one with cantidad 3.
 */
const isRedeemable = (campaign: StoreCampaign) =>
  'codigoPromocion' in campaign &&
  storeRemoteSettings.promotionCallToAction &&
  !campaign.promocionUniversal &&
  campaign.cantidad === undefined

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  content: {paddingBottom: 32},
  texts: {padding: 20, rowGap: 12},
  action: {flex: 1},
})
