/*
 * Loads the products of one group by their SKUs and lets the user pick one as a radio choice. A
 * pick becomes a cart line in the shared QuickRedeemSelection under the group's index, and the
 * section then folds. The mark on the chosen tile is read back from that selection, so there is no
 * second copy of the choice here.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {pesos} from '@/values/thousands'
import {CartLine} from '../cart/CartLine'
import {copyProduct, hasOptions, same, type StoreProduct} from '../catalogue/products'
import {ProductFace} from '../catalogue/ProductTile'
import {ChoiceSection} from '../product/ChoiceSection'
import {chooseProduct} from '../product/openProduct'
import {useStore} from '../useStore'
import {logGroupToggled, logProductChosen} from './campaignEvents'
import type {QuickRedeemSelection} from './QuickRedeemSelection'

type ComboGroupChooserProps = {
  skus: string[]
  selection: QuickRedeemSelection
  /**
   * Position of the group in the campaign's productos, and so also in the selection's chosenLines.
   */
  group: number
  /** Called when the section closes by itself, so that those below move. */
  onFold: () => void
}

/** The products of one group. The section closes once one of them is chosen. */
export const ComboGroupChooser = observer(function ComboGroupChooser({
  skus,
  selection,
  group,
  onFold,
}: ComboGroupChooserProps) {
  const {catalogue} = useStore()
  const [products, setProducts] = useState<StoreProduct[]>()
  const [isOpen, setIsOpen] = useState(true)
  // The void makes the effect return undefined. React would otherwise take the promise for a
  // cleanup function. The lookup runs again when skus is another array, so the caller should pass
  // a stable one.
  useEffect(() => void catalogue.findBySku(skus).then(setProducts), [catalogue, skus])
  // Undefined means that the lookup is still running. An empty array is a result, and shows the
  // section with the text that nothing is available.
  if (!products) return null
  const chosen = selection.chosenLines[group]?.product
  const choose = async (product: StoreProduct) => {
    logProductChosen(product)
    // A product with options goes through its own chooser first, while one without becomes a line
    // at once, made from a copy of the catalogue's product.
    const line = hasOptions(product) ? await chooseProduct(product) : new CartLine(copyProduct(product))
    // No line means that nothing was chosen. The earlier choice stays and the section remains
    // open.
    if (!line) return
    selection.choose(group, line)
    setIsOpen(false)
    onFold()
  }
  // Both calls use the isOpen of this render, so the event reports the state that the section is
  // changing to.
  const toggle = () => {
    setIsOpen(!isOpen)
    logGroupToggled(!isOpen)
  }
  return (
    <ChoiceSection
      title="Elige un producto"
      text={products.length ? 'Opciones disponibles' : 'No disponible en esta tienda'}
      isDone={!!chosen}
      isOpen={isOpen}
      onToggle={toggle}
    >
      <ChoiceGroup label="Producto" style={styles.products}>
        {products.map(product => (
          <ComboOptionTile
            key={product.codigoInterno}
            product={product}
            isChosen={!!chosen && same(product)(chosen)}
            onPress={() => choose(product)}
          />
        ))}
      </ChoiceGroup>
    </ChoiceSection>
  )
})

type ComboOptionTileProps = {product: StoreProduct; isChosen: boolean; onPress: () => unknown}

/**
 * The label joins name and price, for example for a screen reader, and checked tells it what the
 * radio picture shows.
 */
const ComboOptionTile = ({product, isChosen, onPress}: ComboOptionTileProps) => (
  <View style={styles.tile}>
    <Tap
      role="radio"
      checked={isChosen}
      label={`${product.nombre}, ${pesos(product.precio)}`}
      onPress={onPress}
      reach={0}
    >
      <ProductFace product={product} lines={3} />
      <View style={styles.radio}>
        <Picture name={isChosen ? 'radio_button_on.svg' : 'radio_button_off.svg'} width={24} height={24} />
      </View>
    </Tap>
  </View>
)

const styles = StyleSheet.create({
  products: {flexDirection: 'row', flexWrap: 'wrap', columnGap: '6%', rowGap: 16, paddingTop: 4, paddingBottom: 20},
  tile: {width: '47%'},
  radio: {position: 'absolute', top: 6, right: 6},
})
