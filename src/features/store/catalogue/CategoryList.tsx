import {useEffect, useImperativeHandle, useRef, useState, type Ref} from 'react'
import {ScrollView, View} from 'react-native'
import {screenSize, widthFactor} from '@/design/screen'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {CategorySection} from './CategorySection'
import type {StoreCategory, StoreProduct} from './products'

export type CategoryListHandle = {jumpTo(index: number): void}

type CategoryListProps = {
  sections: {category: StoreCategory; products?: StoreProduct[]}[]
  /** Index of the section at which the list starts. Later changes have no effect. */
  start?: number
  /** Called with the index of the section that has reached the top. */
  onReach?: (index: number) => void
  ref?: Ref<CategoryListHandle>
}

/** Number of sections that are rendered below the one at the top. Above it there is one. */
const ahead = 4
const paddingTop = 16

/** The products of a store by category. Only the sections near the visible area are rendered. */
export function CategoryList({sections, start = 0, onReach, ref}: CategoryListProps) {
  const scroll = useRef<ScrollView>(null)
  const [top, setTop] = useState(start)
  // Until the list is measured, it is higher than the screen, so that it can start at the last section.
  const [room, setRoom] = useState(() => screenSize().height)
  const first = Math.min(top, sections.length - 1)
  // All sections have the same height, so that the list can jump to one that is not rendered yet.
  const height = 256 * widthFactor()
  // Lets the last sections reach the top, too.
  const foot = room - height - paddingTop
  const jumpTo = (index: number) => {
    setTop(index)
    scroll.current?.scrollTo({y: index * height, animated: false})
  }
  useImperativeHandle(ref, () => ({jumpTo}))
  const keepPlace = useEffectEvent(() => jumpTo(top))
  useEffect(() => keepPlace(), [height])
  const reach = (offset: number) => {
    const index = Math.min(sections.length - 1, Math.max(0, Math.floor((offset + 40) / height)))
    if (index === top) return
    setTop(index)
    onReach?.(index)
  }
  return (
    <ScrollView
      ref={scroll}
      onLayout={onReach && (({nativeEvent}) => setRoom(nativeEvent.layout.height))}
      scrollEventThrottle={32}
      onScroll={({nativeEvent}) => reach(nativeEvent.contentOffset.y)}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{paddingTop, paddingBottom: onReach ? Math.max(24, foot) : 24}}
    >
      {sections.map(({category, products}, index) => (
        <View key={category.code} style={{height}}>
          {index >= first - 1 && index <= first + ahead && <CategorySection category={category} products={products} />}
        </View>
      ))}
    </ScrollView>
  )
}
