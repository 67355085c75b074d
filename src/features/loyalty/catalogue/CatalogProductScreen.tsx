/*
 * Shows one catalogue product with its price, places and legal conditions, and leads on to
 * redeeming it. The product arrives whole in the route parameters, and the screen compares its
 * price with the points balance of the session. Membership and that difference together decide
 * what stands above the button and whether the button works. The map, the legal sheet and the
 * redemption route are opened from here, and the map and redemption receive their data from the
 * same product object.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {BackControl} from '@/design/controls/BackControl'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {
  kitBlue,
  kitCardBorder,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitPaleBlueBorder,
  kitWhite,
  warningGround,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {textSize} from '@/design/paint'
import {
  accentTextStyle,
  bodyTextStyle14,
  bodyTextStyle16,
  buildTextStyle,
  mediumTextStyle,
  mediumTextStyle12,
  subtitleTextStyle,
  struckThrough,
} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {launchURL} from '@/platform/launchURL'
import {userDataState} from '@/session/appState'
import {inPoints} from '@/values/thousands'
import {mayBeInBrio} from '../membership'
import {ActivateProgrammeBanner} from './ActivateProgrammeBanner'
import type {CatalogProduct} from './catalogueApi'
import {logProductMapView, logProductView} from './catalogueEvents'

export const CatalogProductScreen = observer(function CatalogProductScreen({
  route,
}: {
  route: {params: {product: CatalogProduct}}
}) {
  // The product is taken from the route as it was when the card was tapped, and this screen does
  // not load it again.
  const {product} = route.params
  // The context is null without a safe area provider, and the fallback then gives an inset of 0
  // instead of failing on the destructuring.
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  // Depends on the product object, so an ordinary render, such as one after a balance change, does
  // not log another view.
  useEffect(() => logProductView(product), [product])
  const isMember = mayBeInBrio()
  const {saldoPuntosOrvel} = userDataState.current
  // When the balance is unknown, the back end decides whether the points suffice.
  const left = saldoPuntosOrvel === undefined ? 0 : saldoPuntosOrvel - product.precioProducto
  // With a balance of 300 and a price of 450, left is -150 and the button is off. A balance equal
  // to the price gives 0, which is enough. An unknown balance also counts as 0, so a member can go
  // on.
  const canRedeem = isMember && left >= 0
  // The banner and the strip of missing points exclude each other: someone who is not a member
  // sees the banner even if the points are also too few. The strip negates left to show a positive
  // number, and -1 selects the singular wording. Both stand outside the scrolling page, as does
  // the button, so they stay in view while the text scrolls.
  return (
    <View style={styles.screen}>
      <PageScroll contentContainerStyle={styles.page}>
        <Header product={product} />
        <View style={styles.texts}>
          <Heading size={32}>{product.tituloProducto}</Heading>
          <Text style={bodyTextStyle16(kitNavyText)}>{product.descripcionProducto}</Text>
          <Points product={product} />
        </View>
        {product.todosSitios === '0' && product.listaSitiosIncluidos && (
          <WhereToFind product={product} services={product.listaSitiosIncluidos} />
        )}
        <Tap onPress={() => showLegalConditions(product)} reach={0} style={styles.legal}>
          <View style={styles.fill}>
            <Text style={buildTextStyle({color: kitNavyText, size: 20})}>Condiciones legales</Text>
            <Text style={bodyTextStyle14(kitGreyText)}>Revisa aquí las condiciones de uso</Text>
          </View>
          <Picture name="icon_chevron_right.svg" width={20} height={20} />
        </Tap>
      </PageScroll>
      {!isMember && <ActivateProgrammeBanner />}
      {isMember && left < 0 && (
        <View style={styles.missing}>
          <Picture name="lib/assets/svg/alert_triangle.svg" width={20} height={20} />
          <Text style={bodyTextStyle14(kitNavyText)}>
            {`${left === -1 ? 'Te falta' : 'Te faltan'} ${inPoints(-left)} para obtenerlo`}
          </Text>
        </View>
      )}
      <View style={[styles.band, {paddingBottom: 16 + bottom}]}>
        <OrvelButton
          label={product.tipoProducto === 'cupon' ? 'Obtener cupón' : 'Convertir puntos'}
          wide
          onPressed={canRedeem ? () => openRoute('/catalog/redemption', {product}) : null}
        />
      </View>
    </View>
  )
})

/**
 * Draws the large picture with the back control and the stickers laid over it. The picture runs up
 * to the top edge of the screen, so the control adds the top inset itself: an inset of 47 puts it
 * at 57.
 */
function Header({product: {codigoImagenGrande, categoriaProducto}}: {product: CatalogProduct}) {
  const {top = 0} = useContext(SafeAreaInsetsContext) ?? {}
  // Categories are compared as exact strings, including case and spaces. Either of these two
  // brings up both store stickers, and a product has one category, so the fuel sticker never
  // appears beside them.
  const isForStores = categoriaProducto === 'Exclusivo Tindra' || categoriaProducto === 'Exclusivo Lumba'
  return (
    <View>
      <NetworkImage url={codigoImagenGrande} loading={imageGround} caption={imageGround} style={styles.image} />
      <View style={[styles.back, {top: top + 10}]}>
        <BackControl on="picture" />
      </View>
      <View style={styles.stickers}>
        {categoriaProducto === 'Combustible' && (
          <View style={styles.sticker}>
            <Text style={mediumTextStyle12(kitNavyText)}>Exclusivo app</Text>
            <Picture name="lib/assets/dravi_orvel.png" width={48} />
          </View>
        )}
        {isForStores &&
          ['tindra_orvel', 'sticker_lumba'].map(name => (
            <View key={name} style={styles.sticker}>
              <Picture name={`lib/assets/${name}.png`} height={18} />
            </View>
          ))}
      </View>
    </View>
  )
}

/**
 * Shows the current price, with the earlier one struck through above it when there was a real
 * reduction.
 */
function Points({product}: {product: CatalogProduct}) {
  const {precioProducto: price, precioReferencialProducto: before, porcentajeDescuento} = product
  // The earlier price must be higher than the current one. With 500 before, 400 now and a discount
  // of 20, the row shows 500 struck through and -20%. With 400 before and 400 now, the whole row
  // is left out, discount included. A missing or zero discount hides just the badge.
  return (
    <View>
      {before !== undefined && before > price && (
        <View style={styles.row}>
          <Text style={[bodyTextStyle14(kitGreyText), struckThrough]}>{inPoints(before)}</Text>
          {!!porcentajeDescuento && (
            <View style={styles.discount}>
              <Text style={mediumTextStyle12(kitWhite)}>{`-${porcentajeDescuento}%`}</Text>
            </View>
          )}
        </View>
      )}
      <Text style={buildTextStyle({color: kitNavyText, size: 20, weight: 500})}>{inPoints(price)}</Text>
    </View>
  )
}

/**
 * Products in these categories get the advice to check the stock before redeeming. The texts must
 * match the category of the product exactly.
 */
const storeExclusive = ['Exclusivo Tindra', 'Exclusivo Lumba', 'Tindra y Lumba']

function WhereToFind({product, services}: {product: CatalogProduct; services: string[]}) {
  // The tap is logged before the route changes, and with the whole product, while the map itself
  // receives just the services.
  const openMap = () => {
    logProductMapView(product)
    openRoute('/map/coupons_promotions', {services})
  }
  return (
    <View style={styles.where}>
      <Heading size={20} weight={400}>
        Encuéntralo en
      </Heading>
      <Tap onPress={openMap} label="Lugares cercanos. Ver mapa" style={styles.places}>
        <Picture name="lib/assets/svg/gps_location_image.svg" width={48} height={48} />
        <View style={styles.fill}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>Lugares cercanos</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>Revisa el mapa</Text>
        </View>
        <View style={styles.pill}>
          <Text style={mediumTextStyle(kitBlue)}>Ver mapa</Text>
        </View>
      </Tap>
      {storeExclusive.some(category => category === product.categoriaProducto) && (
        <OrvelInfoBanner
          iconName="info_circle.svg"
          text="Antes de canjear te recomendamos verificar stock disponible en el lugar."
        />
      )}
    </View>
  )
}

/**
 * Opens the long description in a sheet. The function that ask hands to the builder serves as the
 * close handler, so closing the sheet also answers the question.
 */
function showLegalConditions({descripcionProductoLarga}: CatalogProduct) {
  // Following the link does not call answer, so the tap itself leaves the sheet open. The line
  // height goes through textSize instead of being a plain 24.
  ask(
    answer => (
      <Sheet onClose={answer} label="Condiciones legales" style={styles.conditions}>
        <SheetHeader title="Condiciones legales" />
        <Text style={[bodyTextStyle16(kitGreyText), {lineHeight: textSize(24)}]}>{descripcionProductoLarga}</Text>
        <Tap role="link" onPress={() => launchURL(AppConfig.loyaltyTermsUrl)} style={styles.row}>
          <Text style={accentTextStyle()}>Ver términos y condiciones</Text>
          <Picture name="lib/assets/svg/external_link_icon.svg" width={20} height={20} color={kitBlue} />
        </Tap>
      </Sheet>
    ),
    'sheet',
  )
}

/**
 * The back control and the stickers are positioned absolutely against the view around the picture,
 * so they take no space in the page. The row style is shared by the earlier price and the link in
 * the legal sheet, and a change to it affects both.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  page: {flexGrow: 1, paddingBottom: 24},
  image: {width: '100%', height: 230},
  back: {position: 'absolute', left: 15},
  stickers: {position: 'absolute', right: 15, bottom: 15, flexDirection: 'row', columnGap: 5},
  sticker: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  texts: {padding: 24, rowGap: 12, borderBottomWidth: 1, borderColor: kitCardBorder},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  discount: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12, backgroundColor: kitDoneGreen},
  where: {padding: 24, rowGap: 16, borderBottomWidth: 1, borderColor: kitCardBorder},
  places: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  fill: {flex: 1},
  pill: {paddingHorizontal: 12, paddingVertical: 6, borderWidth: 1, borderColor: kitPaleBlueBorder, borderRadius: 16},
  legal: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 24},
  missing: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
    paddingHorizontal: 16,
    backgroundColor: warningGround,
  },
  band: {paddingHorizontal: 24, paddingTop: 16, borderTopWidth: 1, borderColor: kitCardBorder},
  conditions: {padding: 24, rowGap: 16},
})
