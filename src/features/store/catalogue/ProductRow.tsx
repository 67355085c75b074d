/*
 * Lays out products in a horizontal row, alone or under a title with an optional link.
 * `ProductSection` splits its props: those of the title go to `SectionTitle`, the others pass
 * through `ProductRow` to every tile. The row renders only the first `drawn` products, a number
 * that `useGrowingList` manages from the scroll events.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Nothing} from '@/design/notices/Nothing'
import {kitBlue} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {ProductTile, type ProductTileProps} from './ProductTile'
import type {StoreProduct} from './products'

/**
 * `width` is left out, so tiles in a row keep the default width of `ProductTile`.
 */
type ProductRowProps = Omit<ProductTileProps, 'product' | 'width'> & {products: StoreProduct[]}

/** A horizontal list of products that scrolls up to the edges of the screen. */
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

type SectionTitleProps = {
  title: string
  /** Maximum number of lines. */
  titleLines?: number
  /**
   * Without a text there is no link, even when `onLink` is set.
   */
  link?: string
  onLink?: () => unknown
}

export const ProductSection = ({title, titleLines, link, onLink, ...row}: ProductRowProps & SectionTitleProps) => (
  <View>
    <SectionTitle title={title} titleLines={titleLines} link={link} onLink={onLink} />
    <ProductRow {...row} />
  </View>
)

export const SectionTitle = ({title, titleLines, link, onLink}: SectionTitleProps) => (
  <View style={styles.header}>
    <Heading size={20} numberOfLines={titleLines} style={styles.title}>
      {title}
    </Heading>
    {!!link && (
      <Tap onPress={onLink} label={`${link}: ${title}`} reach={10}>
        <Text style={mediumTextStyle(kitBlue)}>{link}</Text>
      </Tap>
    )}
  </View>
)

/** Shown when no menu is open, or not the one of the category. */
export const NoProducts = () => (
  <Nothing picture="empty_cart_logo.svg" pictureSize={160} title="Por ahora no hay productos" />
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
