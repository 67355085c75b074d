/*
 * Shows one promotion, which the route passes in whole, and decides which action it offers. A
 * redeemable promotion without a call to action gets the "¡Lo quiero!" button and a link to the
 * instructions. If the promotion has a call to action, that one decides about the button instead.
 * Views are reported from an effect, clicks from the handlers.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {DetailHeaderImage, FloatingCloseButton} from '@/design/panels/DetailHeaderImage'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {accentTextStyle, bodyTextStyle14, buildTextStyle, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import type {Promotion} from '@/session/userData'
import {validityText} from '@/values/dates'
import {startQuickRedemption} from '@/features/store'
import {followCallToAction} from './callToAction'
import {logHowToButton, logWantItButton} from './promotionEvents'
import {isPromotionQuickRedeemable} from './redeemability'

export const PromotionDetailScreen = observer(function PromotionDetailScreen({
  route,
}: {
  route: {params: {promotion: Promotion}}
}) {
  const {promotion} = route.params
  // The context is `null` without a provider, as in a test that renders the page alone; the inset
  // is then 0.
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  // A single business also selects a logo: `TINDRA` gives `lib/assets/cupon_tindra.png`. With none
  // or several, no logo is drawn.
  const {BotonCallToAction: callToAction, codigoEmpresa_validacion: businesses} = promotion
  const isRedeemable = isPromotionQuickRedeemable(promotion)
  // The dependencies keep a mere redraw from reporting the views again. They are reported later if
  // the promotion becomes redeemable while the page is open.
  useEffect(() => {
    if (!isRedeemable) return
    logHowToButton('boton_ver', promotion)
    logWantItButton('boton_ver', promotion)
  }, [isRedeemable, promotion])

  // The mere presence of a call to action counts: one with `mostrar` set to false still rules out
  // redemption, and the page then has no bottom button.
  const canWant = isRedeemable && !callToAction
  const wantIt = useBusyGuard(() => {
    logWantItButton('boton_clic', promotion)
    return startQuickRedemption({kind: 'promotion', id: promotion.codigoPromocion, businesses})
  })
  const explain = () => {
    openRoute('/promociones/como-canjear', {kind: 'promotion', id: promotion.codigoPromocion})
    logHowToButton('boton_clic', promotion)
  }
  // Without an action this is a falsy value, possibly the empty `textoBoton` itself. The page
  // therefore tests `!!button`, because React Native expects strings inside a `Text`.
  const button = canWant
    ? {label: '¡Lo quiero!', onPressed: wantIt}
    : callToAction?.mostrar &&
      callToAction.textoBoton && {label: callToAction.textoBoton, onPressed: () => followCallToAction(callToAction)}

  // The bottom inset goes to whatever is lowest on the screen. With an inset of 34 and no button,
  // the scrolled page gets 58 of padding; with a button, the page gets 24 and the band gets 58.
  return (
    <View style={styles.screen}>
      <PageScroll contentContainerStyle={[styles.page, {paddingBottom: (button ? 0 : bottom) + 24}]}>
        <DetailHeaderImage imageUrl={promotion.CodigoImagenGrande} />
        <View style={styles.texts}>
          {businesses.length === 1 && (
            <Picture name={`lib/assets/cupon_${businesses[0]!.toLowerCase()}.png`} height={28} />
          )}
          <Heading size={28}>{promotion.TituloPromocion}</Heading>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{promotion.DescripcionPromocion}</Text>
          <Text style={bodyTextStyle14(kitNavyText)}>{promotion.DescripcionPromocionLarga}</Text>
          <Text style={buildTextStyle({color: kitGreyText, size: 10})}>
            {validityText('Promoción válida', promotion.FechaCreacion, promotion.FechaExpiracion)}
          </Text>
        </View>
        {canWant && (
          <Tap onPress={explain} reach={8} style={styles.howTo}>
            <Text style={accentTextStyle()}>¿Cómo canjear promoción?</Text>
          </Tap>
        )}
      </PageScroll>
      <FloatingCloseButton onPressed={closeRoute} />
      {!!button && (
        <View style={[styles.band, {paddingBottom: 24 + bottom}]}>
          <OrvelButton wide {...button} />
        </View>
      )}
    </View>
  )
})

/**
 * `flexGrow` lets short content fill the height of the scroll view. The band's own padding applies
 * to three sides, since the page overrides `paddingBottom`.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  page: {flexGrow: 1},
  texts: {paddingHorizontal: 24, paddingTop: 20, rowGap: 10, alignItems: 'flex-start'},
  howTo: {alignSelf: 'center', marginTop: 28},
  band: {padding: 24, borderTopWidth: 1, borderColor: kitCardBorder, backgroundColor: kitWhite},
})
