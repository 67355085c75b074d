import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {kitBannerBlue, kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {subtitleTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import type {CartLine} from '../cart/CartLine'
import {QuantityStepper} from '../controls/QuantityStepper'
import {AmountButton} from '../controls/StoreButton'
import {useStore} from '../useStore'

/** A scanned product, before the user adds it to the cart. */
export const ScannedProductSheet = observer(function ScannedProductSheet({
  line,
  onAdd,
  onClose,
}: {
  line: CartLine
  /** Called instead of adding the product to the cart. */
  onAdd?: (line: CartLine) => unknown
  onClose: () => void
}) {
  const {cart} = useStore()
  const {product, quantity, total} = line
  const add = () => {
    onClose()
    if (onAdd) return onAdd(line)
    cart.add(line)
    firebaseGenericTag('tindra_sg_scan_producto_mas_producto', {
      id_producto: product.codigoInterno,
      cantidad_final_producto: quantity,
      id_transaccion: cart.transactionId,
    })
  }
  return (
    <DialogCard onClose={onClose} margin={20} radius={20}>
      <View style={styles.content}>
        <DialogCloseButton />
        <Picture name="lib/assets/3x/escaner_nu_3x.png" width={46} />
        <View style={styles.product}>
          <Heading size={16} weight={400} style={styles.name}>
            {product.nombre}
          </Heading>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{pesos(product.precio)}</Text>
        </View>
        <View style={styles.divider} />
        <View style={styles.bar}>
          <QuantityStepper quantity={quantity} name={product.nombre} onChange={line.changeBy} />
          <AmountButton label="Agregar" amount={total} onPress={add} />
        </View>
      </View>
    </DialogCard>
  )
})

const styles = StyleSheet.create({
  content: {paddingHorizontal: 20, paddingTop: 12, paddingBottom: 24, rowGap: 16, backgroundColor: kitBannerBlue},
  product: {flexDirection: 'row', columnGap: 24},
  name: {flex: 1},
  divider: {height: 1, backgroundColor: kitCardBorder},
  bar: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
})
