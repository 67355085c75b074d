import {useEffect, useImperativeHandle, useRef, useState, type Ref} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {widthFactor} from '@/design/screen'
import {CategorySection} from './CategorySection'
import type {StoreCategory, StoreProduct} from './products'

export type CategoryListHandle = {jumpTo(index: number): void}

type CategoryListProps = {
  sections: {category: StoreCategory; products?: StoreProduct[]}[]
  /** Index of the section at which the list starts. */
  start?: number
  /** Called with the index of the section that has reached the top. */
  onReach?: (index: number) => void
  ref?: Ref<CategoryListHandle>
}

/** Number of sections that are rendered below the one at the top. Above it there is one. */
const ahead = 4

/** The products of a store by category. Only the sections near the visible area are rendered. */
export function CategoryList({sections, start = 0, onReach, ref}: CategoryListProps) {
  const scroll = useRef<ScrollView>(null)
  const [top, setTop] = useState(start)
  const first = Math.min(top, sections.length - 1)
  // All sections have the same height, so that the list can jump to one that is not rendered yet.
  const height = 256 * widthFactor()
  const jumpTo = (index: number) => {
    setTop(index)
    scroll.current?.scrollTo({y: index * height, animated: false})
  }
  useImperativeHandle(ref, () => ({jumpTo}))
  useEffect(() => scroll.current?.scrollTo({y: start * height, animated: false}), [start, height])
  const reach = (offset: number) => {
    const index = Math.min(sections.length - 1, Math.max(0, Math.floor((offset + 40) / height)))
    if (index === top) return
    setTop(index)
    onReach?.(index)
  }
  return (
    <ScrollView
      ref={scroll}
      scrollEventThrottle={32}
      onScroll={({nativeEvent}) => reach(nativeEvent.contentOffset.y)}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.list}
    >
      {sections.map(({category, products}, index) => (
        <View key={category.code} style={{height}}>
          {index >= first - 1 && index <= first + ahead && <CategorySection category={category} products={products} />}
        </View>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({list: {paddingTop: 16, paddingBottom: 24}})
