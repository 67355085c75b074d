import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {kitBlue, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle, titleTextStyle20} from '@/design/text'
import {ProductTile, type ProductTileProps} from './ProductTile'
import type {StoreProduct} from './products'

type ProductRowProps = Omit<ProductTileProps, 'product' | 'width'> & {products: StoreProduct[]}

/** Runs on to the screen's edges. */
export function ProductRow({products, ...tile}: ProductRowProps) {
  const {drawn, follow} = useGrowingList()
  return (
    <CardRow
      onScroll={event => follow(event, products.length)}
      scrollEventThrottle={32}
      contentContainerStyle={styles.row}
    >
      {products.slice(0, drawn).map(product => (
        <ProductTile key={product.codigoInterno} product={product} {...tile} />
      ))}
    </CardRow>
  )
}

type ProductSectionProps = ProductRowProps & {title: string; link?: string; onLink?: () => unknown}

export const ProductSection = ({title, link, onLink, ...row}: ProductSectionProps) => (
  <View>
    <SectionTitle title={title} link={link} onLink={onLink} />
    <ProductRow {...row} />
  </View>
)

export const SectionTitle = ({title, link, onLink}: {title: string; link?: string; onLink?: () => unknown}) => (
  <View style={styles.header}>
    <Text role="heading" style={[titleTextStyle20(kitNavyText), styles.title]}>
      {title}
    </Text>
    {!!link && (
      <Tap onPress={onLink} label={`${link}: ${title}`} reach={10}>
        <Text style={mediumTextStyle(kitBlue)}>{link}</Text>
      </Tap>
    )}
  </View>
)

const styles = StyleSheet.create({
  header: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 24,
    marginBottom: 12,
  },
  title: {flex: 1},
  row: {paddingHorizontal: 24, columnGap: 12},
})
