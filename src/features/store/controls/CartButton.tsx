/*
 * Draws the way into the cart in two forms, chosen by the cart's unit count: a bare blue icon
 * while it is empty, and a green pill with the count otherwise. As a MobX observer it follows the
 * count while it is on screen. A tap in either form passes `origin` on to `openCart`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {kitBlue, kitWhite, markGreen} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {titleTextStyle16} from '@/design/text'
import {openCart, type CartOrigin} from '../cart/openCart'
import {useStore} from '../useStore'

/**
 * Minimum width of the pill. `StoreScreen` passes the same number to its header as the width of
 * the action.
 */
export const cartButtonWidth = 68

/** Opens the cart, and shows how many units are in it. */
export const CartButton = observer(function CartButton({origin = 'CATALOGO'}: {origin?: CartOrigin}) {
  const {units} = useStore().cart
  const open = () => openCart(origin)
  if (!units) {
    return (
      <Tap onPress={open} label="Carro de compras" reach={10}>
        <Picture name="empty_cart.svg" width={24} height={24} color={kitBlue} />
      </Tap>
    )
  }
  return (
    <Tap onPress={open} label={`Carro de compras, ${units}`} style={styles.pill}>
      <Picture name="cart.svg" width={20} height={20} color={kitWhite} />
      <Text style={titleTextStyle16(kitWhite)}>{units}</Text>
    </Tap>
  )
})

const styles = StyleSheet.create({
  pill: {
    height: 36,
    minWidth: cartButtonWidth,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: markGreen,
  },
})
