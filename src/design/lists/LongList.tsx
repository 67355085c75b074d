import {useMemo, useState, type ReactNode} from 'react'
import {StyleSheet, View, type LayoutChangeEvent, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native'
import {PullToRefresh} from './PullToRefresh'

type LongListProps<Item> = {
  items: readonly Item[]
  keyOf: (item: Item) => string
  /** Known beforehand, so that nothing has to be drawn to find out. */
  heightOf: (item: Item) => number
  draw: (item: Item) => ReactNode
  /** Above the items, and scrolling with them. */
  head?: ReactNode
  /** In the place of the items when there are none. */
  empty?: ReactNode
  onRefresh: () => unknown
  /** Free at the end. */
  foot?: number
}

/** Drawn beyond both edges, so that nothing is missing however fast the page moves; short lists are there as a whole. */
const spare = 2000
/** The page is looked at anew after so much. */
const step = 200

/** A page with any number of lines, of which only those in sight are drawn. */
export function LongList<Item>({items, keyOf, heightOf, draw, head, empty, onRefresh, foot = 0}: LongListProps<Item>) {
  const [top, setTop] = useState(0)
  const [height, setHeight] = useState(800)
  const [start, setStart] = useState(0)
  const offsets = useMemo(() => {
    let offset = 0
    return [...items.map(item => (offset += heightOf(item)) - heightOf(item)), offset]
  }, [items, heightOf])
  const whole = offsets.at(-1) ?? 0

  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) =>
    setTop(Math.floor(nativeEvent.contentOffset.y / step) * step)
  const from = top - start - spare
  const to = top - start + height + spare + step
  const shown = items.flatMap((item, index) =>
    offsets[index + 1]! > from && offsets[index]! < to ? [{item, offset: offsets[index]!}] : [],
  )
  return (
    <View style={styles.frame} onLayout={({nativeEvent}: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}>
      <PullToRefresh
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
