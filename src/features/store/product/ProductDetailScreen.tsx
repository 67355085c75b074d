/*
 * Shows a product with its picture, price and similar products, above a bar that adds it to the
 * cart. The first render settles which cart line the page works on: the one already in the cart or
 * a new one around a copy of the product. Until a new line is added, the page alone holds it. From
 * then on the stepper goes through `cart.changeBy`, and the button only logs the update and closes
 * the page.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {pesos} from '@/values/thousands'
import {CartLine} from '../cart/CartLine'
import {ProductSection} from '../catalogue/ProductRow'
import {copyProduct, same, type StoreProduct} from '../catalogue/products'
import {ProductPicture} from '../controls/ProductPicture'
import {useStore} from '../useStore'
import {LineBar} from './LineBar'
import {logAdded, logUpdated} from './openProduct'
import {ZoomButton} from './ZoomButton'

type ProductDetailScreenProps = {route: {params: {product: StoreProduct; /** A category. */ similarTo?: number}}}

/** A product without options. When it is in the cart already, the stepper changes the cart directly. */
export const ProductDetailScreen = observer(function ProductDetailScreen({route}: ProductDetailScreenProps) {
  const {product, similarTo} = route.params
  const {cart, catalogue} = useStore()
  // State instead of a plain lookup keeps the first result: adding the line must not turn
  // "Agregar" into "Actualizar" while the page closes.
  const [known] = useState(() => cart.lineOf(product))
  // The line gets its own copy, so that the catalogue's product isn't shared with the cart. The
  // initializer runs once; a new line on each render would lose the quantity the user has set.
  const [line] = useState(() => known ?? new CartLine(copyProduct(product)))
  // Without `similarTo` no category is found, `similar` becomes empty and its section is left out.
  const category = catalogue.categories.find(({code}) => code === similarTo)
  const similar = category?.products.filter(other => !same(product)(other)) ?? []

  const finish = () => {
    // Membership is checked at the time of the press, not taken from `known`, because the cart can
    // change while the page is open. A line that is in the cart has had its changes applied by the
    // stepper already, so only the log entry remains.
    if (cart.lines.includes(line)) {
      logUpdated(product)
    } else {
      cart.add(line)
      logAdded(product)
    }
    closeRoute()
  }
  return (
    <View style={styles.page}>
      <Screen background={kitSurfaceBlue} margin={0} contentStyle={styles.content}>
        <View style={styles.picture}>
          <ProductPicture path={product.imagen} style={styles.grows} />
          <View style={styles.zoom}>
            <ZoomButton product={product} />
          </View>
        </View>
        <View style={styles.body}>
          <View style={styles.texts}>
            <Heading size={24}>{product.nombre}</Heading>
            {!!product.descripcion && <Text style={bodyTextStyle16(kitGreyText)}>{product.descripcion}</Text>}
            <Text style={titleTextStyle16(kitNavyText)}>{pesos(product.precio)}</Text>
          </View>
          {similar.length > 0 && (
            <View style={styles.similar}>
              <ProductSection title="Más similares" products={similar} showsSimilar={false} />
            </View>
          )}
        </View>
      </Screen>
      <LineBar
        line={line}
        label={known ? 'Actualizar' : 'Agregar'}
        onChange={cart.lines.includes(line) ? by => cart.changeBy(line, by) : undefined}
        onPress={finish}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  page: {flex: 1},
  content: {paddingBottom: 0},
  grows: {flex: 1},
  picture: {height: 200},
  zoom: {position: 'absolute', right: 16, bottom: 12},
  body: {flexGrow: 1, paddingVertical: 24, rowGap: 24, backgroundColor: kitWhite},
  texts: {paddingHorizontal: 24, rowGap: 8},
  similar: {paddingTop: 24, borderTopWidth: 1, borderColor: kitCardBorder},
})
