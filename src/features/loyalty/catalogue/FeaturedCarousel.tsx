/*
 * Shows the featured products as a carousel of banners with a row of marks below it. The carousel
 * reports its current page, which is kept in state and decides which mark is drawn as the running
 * one. A tap on a banner opens the product at that index.
 */
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ImageTitle} from '@/design/ImageTitle'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ProgressMark} from '@/design/notices/ProgressMark'
import {useScreenSize} from '@/design/screen'
import type {CatalogProduct} from './catalogueApi'

/**
 * Shared by the automatic turning and the animation of the current mark, so the mark takes as long
 * as its page stays.
 */
const interval = 5000

/** The featured products above the grid of the catalogue. */
export function FeaturedCarousel({products}: {products: CatalogProduct[]}) {
  const {width} = useScreenSize()
  // Compared with the product indexes below, so it has to stay within the list even when the
  // carousel runs round endlessly.
  const [page, setPage] = useState(0)
  // At width 390 this is (390 - 24) * 0.9 * 9 / 19, about 156.
  const height = ((width - 24) * 0.9 * 9) / 19
  // A single product neither turns by itself nor loops. When the page changes, the marks at the
  // old and new index switch component type, so React mounts a new ProgressMark and its animation
  // starts from the beginning.
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Heading size={16}>Destacados</Heading>
        <Picture name="icon_flame.svg" width={20} height={20} />
      </View>
      <BannerCarousel
        itemCount={products.length}
        itemBuilder={index => (
          <View style={[styles.page, {height}]}>
            <NetworkImage
              url={products[index]!.codigoImagenDestacada}
              placeholder="lib/assets/coupon_placeholder.png"
              loading={imageGround}
              caption={<ImageTitle text={products[index]!.tituloProducto} width="52%" />}
              label={products[index]!.tituloProducto}
              style={styles.image}
            />
          </View>
        )}
        infinite={products.length > 1}
        autoPlay={products.length > 1}
        autoPlayIntervalMs={interval}
        transitionMs={1000}
        viewportFraction={0.9}
        onPageChanged={setPage}
        onItemTap={index => openRoute('/catalog/product', {product: products[index]!})}
      />
      <View role="img" aria-hidden style={styles.marks}>
        {products.map((_, mark) =>
          mark === page ? (
            <ProgressMark key={mark} width={32} animationMs={interval} />
          ) : (
            <View key={mark} style={styles.mark} />
          ),
        )}
      </View>
    </View>
  )
}

/**
 * A plain mark is 8 wide and the current one 32. The marks wrap, so a long list continues on a
 * second line.
 */
const styles = StyleSheet.create({
  section: {rowGap: 12},
  heading: {flexDirection: 'row', alignItems: 'center', columnGap: 5, paddingHorizontal: 24},
  page: {paddingHorizontal: 6},
  image: {flex: 1, borderRadius: 18},
  marks: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, paddingHorizontal: 24},
  mark: {width: 8, height: 4, borderRadius: 2, backgroundColor: kitOptionBorder},
})
