/*
 * Shows the recommended products in a grid and tells the caller whether to go on to the checkout.
 * The tiles carry recommendationOrigin, the value by which StoreCart lists an added SKU as
 * recommended. The sheet observes the cart, so the first product taken reveals the subtotal and
 * turns the refusal into Continuar.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitNavyText, kitWhite} from '@/design/palette'
import {Sheet} from '@/design/Sheet'
import {mediumTextStyle, titleTextStyle16} from '@/design/text'
import {pesos} from '@/values/thousands'
import {ProductTile} from '../catalogue/ProductTile'
import {StoreButton} from '../controls/StoreButton'
import {useStore} from '../useStore'
import {recommendationOrigin} from './StoreCart'

/** Offers the recommended products before the checkout. */
export const RecommendationsSheet = observer(function RecommendationsSheet({
  onClose,
}: {
  /**
   * With goOn the checkout follows; without an answer the user stays in the cart.
   */
  onClose: (answer?: 'goOn') => void
}) {
  const {cart, recommendations} = useStore()
  // log can be taken out of its object because CartRecommendations binds its methods.
  const {products, log} = recommendations
  // Compares by SKU with the whole cart, so a recommended product that was there before the offer
  // counts as well. Removing it turns the button back.
  const hasTaken = cart.lines.some(({product}) => products.some(({sku}) => sku === product.sku))
  const leave = () => {
    onClose()
    log('saltarRecomendacion', {nombre_cta: 'Salir'})
  }
  // One handler serves both buttons: the answer is the same, and hasTaken decides which event is
  // logged.
  const goOn = () => {
    onClose('goOn')
    if (hasTaken) log('continuarRecomendacion')
    else log('saltarRecomendacion', {nombre_cta: 'NoGracias'})
  }
  // Closing the sheet by its own means gives no answer and logs nothing, unlike the close control,
  // which logs the skip. The arrow function keeps arguments of Sheet from being taken for an
  // answer.
  return (
    <Sheet onClose={() => onClose()} radius={24} hasFixedTop style={styles.sheet}>
      <View style={styles.close}>
        <CloseControl onPress={leave} on="sheet" />
      </View>
      <Heading size={24}>¿Algo más que agregar?</Heading>
      <View style={styles.grid}>
        {products.map(product => (
          <ProductTile
            key={product.codigoInterno}
            product={product}
            width="47.5%"
            origin={recommendationOrigin}
            opens={false}
          />
        ))}
      </View>
      <View style={styles.divider} />
      {/* Keeps its room from the start, so that the products stay in place when the first one is added. */}
      <View aria-hidden={!hasTaken} style={[styles.row, !hasTaken && styles.hidden]}>
        <Text style={[mediumTextStyle(kitNavyText), styles.label]}>Subtotal</Text>
        <Text style={titleTextStyle16(kitNavyText)}>{pesos(cart.total)}</Text>
      </View>
      {hasTaken ? (
        <StoreButton label="Continuar" onPress={goOn} />
      ) : (
        <OrvelButton label="No, gracias" wide style={OrvelButtonStyle.outlined} onPressed={goOn} />
      )}
    </Sheet>
  )
})

/**
 * Two tiles fill a row of the grid exactly: 47.5% + 5% + 47.5% = 100%. A wider gap would push the
 * second tile to the next row.
 */
const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingBottom: 24, rowGap: 16},
  close: {alignItems: 'flex-end', paddingTop: 16, backgroundColor: kitWhite},
  grid: {flexDirection: 'row', flexWrap: 'wrap', columnGap: '5%', rowGap: 24},
  divider: {height: 1, backgroundColor: kitCardBorder},
  row: {flexDirection: 'row'},
  hidden: {opacity: 0},
  label: {flex: 1},
})
