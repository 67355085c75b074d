/*
 * Draws a button that opens the product's picture on a page of its own. The viewer is put up
 * through `ask` as a question without a result: going back answers it, which closes the page.
 */
import {StyleSheet, View} from 'react-native'
import {kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import type {StoreProduct} from '../catalogue/products'
import {ProductPicture} from '../controls/ProductPicture'

/** Opens the picture of a product in full screen. */
export const ZoomButton = ({product}: {product: StoreProduct}) => (
  <Tap
    onPress={() => ask(answer => <ProductImageViewer product={product} onClose={answer} />, 'page')}
    label="Ampliar imagen"
    style={styles.button}
  >
    <Picture name="zoom_in.svg" width={40} height={40} />
  </Tap>
)

/**
 * The arrow function around `onClose` keeps arguments of `onBack` from being passed on as an
 * answer. Screen content and picture both have to grow, or the picture would not fill the page.
 */
const ProductImageViewer = ({product, onClose}: {product: StoreProduct; onClose: () => void}) => (
  <Screen title={product.nombre} onBack={() => onClose()} scrolls={false} margin={0}>
    <View style={styles.full}>
      <ProductPicture path={product.imagen} style={styles.full} />
    </View>
  </Screen>
)

const styles = StyleSheet.create({
  button: {borderRadius: 12, backgroundColor: kitWhite},
  full: {flex: 1},
})
