/*
 * Draws the cart: a card with one sliding row for each line, and a panel with the subtotal and the
 * button to the checkout. Rows change the cart through StoreCart, by sliding to remove, by the
 * stepper, or by a tap that opens the product for editing. The components observe that cart, so a
 * change redraws the rows and the subtotal without any state of their own. When the last line
 * goes, the empty screen takes over.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {kitBannerBlue, kitCardBorder, kitDeepBlue, kitGreyText, kitNavyText, kitRed, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {SlidingRow, wasSliding} from '@/design/lists/SlidingRow'
import {Tap} from '@/design/Tap'
import {useContentName} from '@/design/pageContent'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  captionTextStyle12,
  mediumTextStyle,
  subtitleTextStyle,
  titleTextStyle16,
} from '@/design/text'
import {pesos} from '@/values/thousands'
import {QuantityStepper} from '../controls/QuantityStepper'
import {StoreButton} from '../controls/StoreButton'
import {editLine} from '../product/openProduct'
import {optionsSummary} from '../product/options'
import {useStore} from '../useStore'
import type {CartLine} from './CartLine'
import {continueFromCart} from './continueFromCart'
import type {StoreCart} from './StoreCart'

export const CartScreen = observer(function CartScreen() {
  const {cart, redeeming} = useStore()
  // Without a line, the next one lies under the finger.
  useContentName(cart.lines.map(({key}) => key).join())
  // This return has to stay below the hooks: the cart can become empty while the screen is open,
  // and React needs the same hooks in each render.
  if (!cart.lines.length) return <EmptyCart />
  // The subtotal is the total before promotions, since those are applied once Continuar is
  // pressed; the hint above it says so when something is being redeemed. Rows are keyed by line
  // and not by product, because a product with options can have several lines. The border is left
  // out for the first row, so three lines have two dividers.
  return (
    <Screen
      title="Carro de compras"
      background={kitBannerBlue}
      bottomStyle={styles.panel}
      bottom={
        <View style={styles.bottom}>
          {!!redeeming && (
            <View style={styles.discount}>
              <Picture name="green_discount.svg" width={24} height={24} />
              <Text style={[bodyTextStyle14(kitNavyText), styles.grows]}>
                {'Tus descuentos se presentarán al '}
                <Text style={mediumTextStyle(kitNavyText)}>Continuar</Text>
              </Text>
            </View>
          )}
          <View style={styles.row}>
            <Text style={[mediumTextStyle(kitNavyText), styles.grows]}>Subtotal</Text>
            <Text style={bodyTextStyle14(kitDeepBlue)}>{pesos(cart.total)}</Text>
          </View>
          <StoreButton label="Continuar" onPress={continueFromCart} />
        </View>
      }
    >
      <Heading size={16} style={styles.heading}>
        Mi orden
      </Heading>
      <View style={styles.card}>
        {cart.lines.map((line, index) => (
          <View key={line.key} style={index > 0 && styles.divided}>
            <SlidingRow
              isOpen={false}
              onSlide={() => cart.remove(line)}
              action={
                <View style={styles.delete}>
                  <Picture name="white_delete_icon.svg" width={24} height={24} />
                </View>
              }
            >
              <CartLineRow cart={cart} line={line} />
            </SlidingRow>
          </View>
        ))}
      </View>
    </Screen>
  )
})

/**
 * An observer is also memoised: when the subtotal makes the whole screen render again, a row whose
 * props and observed values are unchanged is skipped.
 */
const CartLineRow = observer(function CartLineRow({cart, line}: {cart: StoreCart; line: CartLine}) {
  const {product, quantity, total} = line
  // May be empty; the label then leaves it out, so that a screen reader gets the name alone and no
  // trailing comma.
  const summary = optionsSummary(product)
  // A press that ends a slide must not open the product, which is why wasSliding is asked first.
  // The price relies on pesos starting with a one-character sign: slice(1) drops it and puts a
  // sign with a space in its place. The stepper passes a difference, not a new quantity; at
  // quantity 1 a step of -1 leaves 0, and changeBy then removes the line.
  return (
    <View style={styles.line}>
      {/* Behind the whole row, so that every touch outside the stepper opens the product. */}
      <Tap
        onPress={() => wasSliding() || editLine(line)}
        label={[product.nombre, summary].filter(Boolean).join(', ')}
        reach={0}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{product.nombre}</Text>
        {!!summary && <Text style={captionTextStyle12(kitGreyText)}>{summary}</Text>}
      </View>
      <View style={[styles.row, styles.over]}>
        <Text style={[titleTextStyle16(kitNavyText), styles.grows, styles.through]}>
          {`$ ${pesos(total).slice(1)}`}
        </Text>
        <QuantityStepper
          quantity={quantity}
          name={product.nombre}
          removes
          isSmall
          onChange={by => cart.changeBy(line, by)}
        />
      </View>
    </View>
  )
})

/**
 * Shown by CartScreen in place of the list. The button closes the cart's route instead of opening
 * another one, so the user lands on the page that lies beneath it.
 */
const EmptyCart = () => (
  <Screen
    title="Carro de compras"
    contentStyle={styles.empty}
    bottom={<StoreButton label="Ir a comprar" onPress={closeRoute} />}
  >
    <Picture name="empty_cart_logo.svg" height={160} />
    <Heading size={20} style={styles.centred}>
      Agrega productos a tu carro
    </Heading>
    <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
      {'Cuando agregues productos, tu carrito\naparecerá aquí.'}
    </Text>
  </Screen>
)

/**
 * The pointerEvents values belong together: texts and through ignore touches, and over passes on
 * those beside its children, so that they reach the Tap behind the row while the stepper keeps its
 * own. Removing one of them makes that part of the row dead to taps.
 */
const styles = StyleSheet.create({
  panel: {paddingTop: 20, borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: kitWhite},
  bottom: {rowGap: 14},
  discount: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '#F3FCFA',
    boxShadow: '0 2px 8px #0C122D14',
  },
  grows: {flex: 1},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  heading: {marginBottom: 12},
  card: {borderRadius: 16, overflow: 'hidden', backgroundColor: kitWhite},
  divided: {borderTopWidth: 1, borderColor: kitCardBorder},
  // Without this radius the red background would show behind the card's corners.
  delete: {flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 16, backgroundColor: kitRed},
  line: {padding: 16, rowGap: 10, backgroundColor: kitWhite},
  texts: {rowGap: 4, pointerEvents: 'none'},
  over: {pointerEvents: 'box-none'},
  through: {pointerEvents: 'none'},
  empty: {alignItems: 'center', justifyContent: 'center', rowGap: 12},
  centred: {textAlign: 'center'},
})
