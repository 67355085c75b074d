/*
 * Shows one category as a grid of product tiles. The route brings a whole category, but only its
 * name and code are used: the products are looked up by code among the present categories. When
 * the category is no longer there, the heading stays and `NoProducts` takes the place of the
 * tiles.
 */
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {SearchBarButton} from '../controls/SearchBarButton'
import {StoreScreen} from '../controls/StoreScreen'
import {useStore} from '../useStore'
import {NoProducts} from './ProductRow'
import {ProductTile} from './ProductTile'
import type {StoreCategory} from './products'
import {useCategories} from './useCategories'

/** The products of one category. */
export function CategoryScreen({route}: {route: {params: {category: StoreCategory}}}) {
  const {name, code} = route.params.category
  const products = useCategories().find(category => category.code === code)?.products ?? []
  const {store} = useStore()
  // `drawn` limits how many tiles are rendered, and `follow` gets each scroll event with the full
  // number of products.
  const {drawn, follow} = useGrowingList()
  return (
    <StoreScreen title={store.ubicacionNombreApp} scansFrom="catalogue" scrolls={false} margin={0}>
      <PageScroll onScroll={event => follow(event, products.length)} contentContainerStyle={styles.page}>
        <SearchBarButton />
        <Heading size={20}>{name}</Heading>
        {!products.length && <NoProducts />}
        <View style={styles.grid}>
          {products.slice(0, drawn).map(product => (
            <ProductTile key={product.codigoInterno} product={product} width="30.5%" showsSimilar={false} />
          ))}
        </View>
      </PageScroll>
    </StoreScreen>
  )
}

/**
 * Three tiles of 30.5% take 91.5%, and the two gaps between them 4.25% each, which fills the row
 * exactly. A wider tile or gap would push the third tile to the next row.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16, paddingTop: 8, paddingHorizontal: 24, paddingBottom: 24},
  // The gaps share the width that three tiles leave.
  grid: {flexDirection: 'row', flexWrap: 'wrap', columnGap: '4.25%', rowGap: 28},
})
