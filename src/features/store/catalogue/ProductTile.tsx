/*
 * Shows a product with its price and lets the user put it into the cart and change its quantity
 * there. The cart holds the state: the tile looks up its line on each render, and as an observer
 * it renders again when the observable cart data it read changes. Without a line there is a round
 * button, with one a stepper. Products with options go to their page instead of straight into the
 * cart, and in read-only mode taps only show a notice.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, Text, View, type DimensionValue} from 'react-native'
import {takeLostFocus} from '@/design/overlays/focus'
import {
  kitBannerBlue,
  kitBlue,
  kitDisabledFill,
  kitGreyText,
  kitNavyText,
  kitWhite,
  markGreen,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, buildTextStyle} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {pesos} from '@/values/thousands'
import {CartLine} from '../cart/CartLine'
import {showFarFromStore} from '../controls/Foot'
import {ProductPicture} from '../controls/ProductPicture'
import {QuantityStepper} from '../controls/QuantityStepper'
import {openProduct} from '../product/openProduct'
import {storeModule} from '../StoreModule'
import {useStore} from '../useStore'
import {copyProduct, hasOptions, type StoreProduct} from './products'

export type ProductTileProps = {
  product: StoreProduct
  width?: DimensionValue
  /** The origin in the analytics events of the cart. */
  origin?: string
  /** Shows similar products on the product's page. */
  showsSimilar?: boolean
  /** Maximum number of lines for the name. */
  lines?: number
  /** `false` opens only products with options when they are tapped. */
  opens?: boolean
  /**
   * Called after each tap on the tile outside read-only mode, even when `opens` is `false` and no
   * page was opened.
   */
  onOpened?: (product: StoreProduct) => void
  /**
   * Called after the add button too when the product has options; at that moment its page has been
   * opened and the tile has added nothing.
   */
  onAdded?: (product: StoreProduct) => void
}

/** A product of the menu with a button that adds it to the cart. */
export const ProductTile = observer(function ProductTile({
  product,
  width = 112,
  origin = '',
  showsSimilar = true,
  lines,
  opens = true,
  onOpened,
  onAdded,
}: ProductTileProps) {
  const {cart} = useStore()
  const {isReadOnly} = storeModule()
  const {nombre, precio} = product
  // The line and the units are separate questions. When there is no line but `unitsOf` gives 2,
  // the round button stays and shows 2 instead of the plus sign.
  const line = cart.lineOf(product)
  const units = cart.unitsOf(product)
  // In read-only mode the stepper stays hidden even for a product in the cart, so the quantity
  // can't be changed here.
  const hasStepper = !!line && !isReadOnly

  const face = useRef<View>(null)
  /** Whether the user has pressed the button that the stepper replaces, or the one that removes the last unit. */
  const isSwapping = useRef(false)
  // When button and stepper replace each other, the control that was pressed disappears, and the
  // focus may go with it. The flag limits the rescue to changes made on this tile; otherwise a
  // change of the cart from elsewhere would pull the focus here.
  useEffect(() => {
    if (isSwapping.current) takeLostFocus(face)
    isSwapping.current = false
  }, [hasStepper])

  const {pauseTaps, pausedTaps} = useTapPause()

  const open = () => {
    if (isReadOnly) return showFarFromStore()
    if (opens || hasOptions(product)) openProduct(product, {origin, showsSimilar})
    return onOpened?.(product)
  }
  // Only products without options are added directly, since the others need choices that are made
  // on their page.
  const add = () => {
    if (isReadOnly) return showFarFromStore()
    if (hasOptions(product)) openProduct(product, {origin})
    else {
      // Set before the cart changes, because that change can render the tile and run the effect
      // that reads the flag. The new line gets a copy, so that it doesn't share the product object
      // with the catalogue.
      isSwapping.current = true
      cart.add(new CartLine(copyProduct(product)), {origin})
    }
    return onAdded?.(product)
  }
  const change = (by: number) => {
    if (!line) return
    // True only when the step removes the line: a quantity of 1 changed by -1 gives 0, while 3
    // changed by -1 leaves 2 and the stepper stays.
    isSwapping.current = line.quantity + by < 1
    // The second half of a double tap would open the product.
    if (isSwapping.current) pauseTaps()
    return cart.changeBy(line, by)
  }
  return (
    <View {...pausedTaps} style={{width}}>
      <Tap ref={face} onPress={open} label={`${nombre}, ${pesos(precio)}`} reach={0}>
        <ProductFace product={product} isVeiled={!!line} lines={lines} />
      </Tap>
      {hasStepper ? (
        <View style={styles.stepper}>
          <QuantityStepper quantity={line.quantity} name={nombre} removes isSmall onChange={change} />
        </View>
      ) : (
        <View style={styles.corner}>
          <Tap
            onPress={add}
            label={units ? `Agregar ${nombre}, ${units} en tu carro` : `Agregar ${nombre}`}
            style={[styles.round, units > 0 && styles.counted]}
          >
            {units ? (
              <Text style={boldTextStyle(kitWhite)}>{units}</Text>
            ) : (
              <Picture name="card_plus_sign.svg" width={18} height={18} color={kitBlue} />
            )}
          </Tap>
        </View>
      )}
    </View>
  )
})

/**
 * `isVeiled` lays a translucent white over the picture, which the tile uses for products with a
 * line in the cart. When `lines` is left undefined, the name gets up to 6 lines.
 */
type ProductFaceProps = {product: StoreProduct; isVeiled?: boolean; lines?: number}

/** Picture, price and name of a product. */
export const ProductFace = ({product, isVeiled = false, lines = 6}: ProductFaceProps) => (
  <>
    <View style={styles.picture}>
      <ProductPicture path={product.imagen} style={styles.full} />
      {isVeiled && <View style={[styles.full, styles.veil]} />}
    </View>
    <Text style={[buildTextStyle({color: kitNavyText, size: 12, weight: 700}), styles.price]}>
      {pesos(product.precio)}
    </Text>
    <Text numberOfLines={lines} style={bodyTextStyle14(kitGreyText)}>
      {product.nombre}
    </Text>
  </>
)

/**
 * `stepper` and `corner` share the same offset of 4 and lie over the picture, so swapping them
 * doesn't move the price or the name.
 */
const styles = StyleSheet.create({
  picture: {height: 100, borderRadius: 12, overflow: 'hidden', backgroundColor: kitBannerBlue},
  full: StyleSheet.absoluteFill,
  veil: {backgroundColor: withOpacity(kitWhite, 0.4)},
  price: {marginTop: 8, marginBottom: 2},
  stepper: {position: 'absolute', top: 4, left: 4, right: 4},
  corner: {position: 'absolute', top: 4, right: 4},
  round: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: kitDisabledFill,
  },
  counted: {backgroundColor: markGreen},
})
