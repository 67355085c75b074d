/*
 * Joins the recommendation groups of the content with the products of the catalogue and draws a
 * carousel for each group that still has products. Each carousel reports its appearance, its taps
 * and its additions to the cart under the group's title. LoadingRow is the placeholder that the
 * promotions and the questions use too.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {uniqueKeys} from '@/values/repetitions'
import {ProductSection} from '../catalogue/ProductRow'
import type {StoreProduct} from '../catalogue/products'
import {logComponent} from '../storeEvents'
import {useStore} from '../useStore'

/** One carousel for each group of recommended products. */
export const RecommendationsSection = observer(function RecommendationsSection() {
  const {catalogue, content: loaded} = useStore()
  const {value: content, isLoading} = loaded
  if (!content) return isLoading ? <LoadingRow /> : null
  // Products keep the order of the catalogue, not that of the group. If a group names skus 7 and
  // 9, and 9 has price 0, it shows 7 alone; if it names just 9, it disappears. The sort works on
  // the new array from filter, so the loaded content is not reordered.
  const sections = content.recomendaciones
    .filter(({activo}) => activo)
    .map(({titulo, orden, productos}) => ({
      titulo,
      orden,
      products: catalogue.products.filter(({sku, precio}) => precio > 0 && productos.some(named => named.sku === sku)),
    }))
    .filter(({products}) => products.length > 0)
    .sort((one, other) => one.orden - other.orden)
  // Titles are not sure to differ between groups, so they are not used directly as keys.
  const keys = uniqueKeys(sections, ({titulo}) => titulo)
  return (
    <View style={styles.sections}>
      {sections.map(({titulo, products}, index) => (
        <Carousel key={keys[index]} title={titulo} products={products} />
      ))}
    </View>
  )
})

function Carousel({title, products}: {title: string; products: StoreProduct[]}) {
  // Runs when the carousel appears and when its title changes, not when its products do.
  useEffect(() => {
    logComponent('carga_componente_ok', 'tieTx', 'carrusel_recomendacion', {recomendacion: title})
  }, [title])
  const of = ({sku, nombre}: StoreProduct) => ({producto_sku: sku, producto_nombre: nombre, recomendacion: title})
  return (
    <ProductSection
      title={title}
      products={products}
      onOpened={product => logComponent('card_clic', 'tieTx', 'card_recomendacionDetalle', of(product))}
      onAdded={product =>
        logComponent('boton_clic', 'tieTx', 'boton_recomendacionAgregarCarro', {
          boton_cta: 'agregarAlCarro',
          ...of(product),
        })
      }
    />
  )
}

/**
 * Three boxes need 3 * 112 + 2 * 12 = 360, plus the padding of 24 at the left. On narrower screens
 * the hidden overflow cuts the last one off.
 */
export const LoadingRow = () => (
  <View style={styles.loading}>
    {[1, 2, 3].map(card => (
      <ShimmerBox key={card} width={112} height={150} borderRadius={12} />
    ))}
  </View>
)

const styles = StyleSheet.create({
  sections: {rowGap: 24},
  loading: {flexDirection: 'row', columnGap: 12, paddingHorizontal: 24, overflow: 'hidden'},
})
