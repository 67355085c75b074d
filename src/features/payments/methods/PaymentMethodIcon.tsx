/*
 * Draws a method's picture in a square of the given size and lays a star over its lower right
 * corner when the method is the favourite.
 */
import {StyleSheet, View} from 'react-native'
import {Picture} from '@/design/Picture'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {isForAttendant, kinds, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'

type PaymentMethodIconProps = {
  method: PaymentMethod
  size?: number
  isFavourite?: boolean
  /** Default: the picture for the method's kind. */
  picture?: string
}

/** A small star marks the favourite. */
export function PaymentMethodIcon({
  method,
  size = 36,
  isFavourite = isFavouritePaymentMethod(method),
  picture = pictureOf(method),
}: PaymentMethodIconProps) {
  // A caller may pass `undefined` for the picture or the favourite flag and still get the default,
  // as the tile does when it has no picture of its own.
  return (
    <View style={{width: size, height: size}}>
      <Picture name={picture} width={size} height={size} />
      {isFavourite && (
        <View style={styles.star}>
          <Picture name="mini-start-icon.svg" width={16} height={16} label="Método favorito" />
        </View>
      )}
    </View>
  )
}

/**
 * The attendant is tested first, so that its picture wins over the one listed for the method's
 * kind.
 */
const pictureOf = (method: PaymentMethod) => (isForAttendant(method) ? 'atendedor.svg' : kinds[method.kind].picture)

const styles = StyleSheet.create({star: {position: 'absolute', right: -6, bottom: -4}})
