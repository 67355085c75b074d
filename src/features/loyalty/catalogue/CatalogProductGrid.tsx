/*
 * Lays out catalogue products as cards in two columns, or shows a notice when the list is empty.
 * The grid derives one gap and one card size from the screen width and hands that size to its
 * cards. A card shows picture, category, title and points, and a tap passes the whole product
 * object on to the product route.
 */
import {StyleSheet, Text, View} from 'react-native'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {Nothing} from '@/design/notices/Nothing'
import {kitCardBorder, kitDoneGreen, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12, subtitleTextStyle, struckThrough} from '@/design/text'
import {uniqueKeys} from '@/values/repetitions'
import {inPoints} from '@/values/thousands'
import type {CatalogProduct} from './catalogueApi'

/**
 * Used both as the grid's horizontal padding and in the card width, so the two cannot drift apart.
 */
const side = 24

/** Returns the gap between the cards and their minimum height, for a screen of this width. */
function catalogGridMetrics(width: number): {gap: number; height: number} {
  // The first limit that fits wins: a width of 374 gives gap 8, 375 already gives 12, and 414
  // gives 16.
  const [gap, factor] = width < 375 ? [8, 0.58] : width < 414 ? [12, 0.54] : ([16, 0.5] as const)
  // At width 390 the gap is 12 and the factor 0.54, so the height is (390 - 36) / 2 / 0.54, about
  // 328.
  return {gap, height: (width - 3 * gap) / 2 / factor}
}

/** Two cards in each row. */
export function CatalogProductGrid({products}: {products: CatalogProduct[]}) {
  const {width} = useScreenSize()
  const {gap, height} = catalogGridMetrics(width)
  // Two cards, the gap and both side paddings fill the row exactly: at 390 that is 165 + 12 + 165
  // + 48. A wider card would wrap and leave one per row.
  const across = (width - 2 * side - gap) / 2
  if (!products.length) {
    return <Nothing picture="lib/assets/svg/search_icon.svg" pictureSize={56} title="Por ahora no hay productos" />
  }
  // The catalogue may list two versions of a product.
  const keys = uniqueKeys(products, ({codigoProducto}) => codigoProducto)
  return (
    <View style={[styles.grid, {gap}]}>
      {products.map((product, index) => (
        <CatalogProductCard key={keys[index]} product={product} size={{width: across, minHeight: height}} />
      ))}
    </View>
  )
}

/**
 * The height is a minimum, so long texts can stretch a card, while the picture keeps half of that
 * minimum.
 */
function CatalogProductCard({product, size}: {product: CatalogProduct; size: {width: number; minHeight: number}}) {
  return (
    <Tap onPress={() => openRoute('/catalog/product', {product})} reach={0} style={[styles.card, size]}>
      <NetworkImage
        url={product.codigoImagen}
        placeholder="lib/assets/item_image_not_available.png"
        loading={imageGround}
        style={{height: size.minHeight / 2}}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={mediumTextStyle12(kitGreyText)}>
          {product.categoriaProducto}
        </Text>
        <Text numberOfLines={4} style={subtitleTextStyle({color: kitNavyText})}>
          {product.tituloProducto}
        </Text>
        <CatalogCardPoints product={product} />
      </View>
    </Tap>
  )
}

function CatalogCardPoints({product}: {product: CatalogProduct}) {
  const {porcentajeDescuento: discount, precioReferencialProducto: before, precioProducto} = product
  // The double negation turns a discount or price of 0 into false. A bare 0 would be rendered
  // outside a Text, which React Native rejects.
  return (
    <View style={styles.points}>
      {!!discount && !!before && (
        <View style={styles.before}>
          <Text numberOfLines={2} style={[captionTextStyle12(kitGreyText), struckThrough]}>
            {inPoints(before)}
          </Text>
          <Text style={mediumTextStyle12(kitDoneGreen)}>{`-${discount}%`}</Text>
        </View>
      )}
      <Text numberOfLines={2} style={mediumTextStyle(kitNavyText)}>
        {inPoints(precioProducto)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: side, paddingBottom: 30},
  card: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 18, overflow: 'hidden', backgroundColor: kitWhite},
  texts: {flexGrow: 1, padding: 12, rowGap: 4},
  // The cards in a row have the same height, and show their points at the lower edge.
  points: {marginTop: 'auto'},
  before: {flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 4, marginBottom: 4},
})
