import {useMemo, useState, type ReactNode} from 'react'
import {StyleSheet, View, type LayoutChangeEvent, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native'
import {PullToRefresh} from './PullToRefresh'
import {useTopAfter} from './useTopAfter'

type LongListProps<Item> = {
  items: readonly Item[]
  keyOf: (item: Item) => string
  /** Must be known in advance, because rows out of sight are not rendered. */
  heightOf: (item: Item) => number
  draw: (item: Item) => ReactNode
  /** Content above the items, which scrolls with them. */
  head?: ReactNode
  /** Replaces the items when there are none. */
  empty?: ReactNode
  onRefresh: () => unknown
  /** The search and the filter that the items match, as a text. When it changes, the list scrolls to the top. */
  query?: string
  /** Space below the last item. */
  foot?: number
}

/** Points above and below the visible area in which rows are rendered, too, so that fast scrolling shows no gaps. */
const renderMargin = 2000
/** Points that the user scrolls before the rows are selected again. */
const scrollStep = 200

/** A page with any number of rows, of which only those near the visible area are rendered. */
export function LongList<Item>({
  items,
  keyOf,
  heightOf,
  draw,
  head,
  empty,
  onRefresh,
  query = '',
  foot = 0,
}: LongListProps<Item>) {
  const view = useTopAfter(query)
  const [top, setTop] = useState(0)
  const [height, setHeight] = useState(800)
  const [start, setStart] = useState(0)
  const offsets = useMemo(() => {
    let offset = 0
    return [...items.map(item => (offset += heightOf(item)) - heightOf(item)), offset]
  }, [items, heightOf])
  const whole = offsets.at(-1) ?? 0

  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) =>
    setTop(Math.floor(nativeEvent.contentOffset.y / scrollStep) * scrollStep)
  const from = top - start - renderMargin
  const to = top - start + height + renderMargin + scrollStep
  const shown = items.flatMap((item, index) =>
    offsets[index + 1]! > from && offsets[index]! < to ? [{item, offset: offsets[index]!}] : [],
  )
  return (
    <View style={styles.frame} onLayout={({nativeEvent}: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}>
      <PullToRefresh
        ref={view}
        onRefresh={async () => onRefresh()}
        onScroll={follow}
        scrollEventThrottle={32}
        contentContainerStyle={{paddingBottom: foot}}
      >
        {head}
        {items.length ? (
          <View onLayout={({nativeEvent}) => setStart(nativeEvent.layout.y)} style={{height: whole}}>
            {shown.map(({item, offset}) => (
              <View key={keyOf(item)} style={[styles.line, {top: offset}]}>
                {draw(item)}
              </View>
            ))}
          </View>
        ) : (
          empty
        )}
      </PullToRefresh>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: {flex: 1},
  line: {position: 'absolute', left: 0, right: 0},
})
