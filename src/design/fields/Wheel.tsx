import {useEffect, useLayoutEffect, useRef} from 'react'
import {
  ScrollView,
  StyleSheet,
  Text,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type TextStyle,
} from 'react-native'
import {scrollAccessibilityProps} from '../lists/scrollAccessibilityProps'
import {Tap} from '../Tap'

type WheelProps = {
  /** Text for screen readers, if there are several wheels. */
  label?: string
  items: string[]
  selected: number
  onTurn: (row: number) => void
  height: number
  itemExtent: number
  textStyle: TextStyle
}

/** One column of a wheel picker. The row in the middle is selected. */
export function Wheel({label, items, selected, onTurn, height, itemExtent, textStyle}: WheelProps) {
  const scroll = useRef<ScrollView>(null)
  const settled = useRef(selected)
  const edge = (height - itemExtent) / 2
  // Rows out of sight keep their space but are not rendered: a wheel may contain a hundred years.
  const near = Math.ceil(height / itemExtent) + 2

  // Browsers ignore an initial scroll offset.
  useLayoutEffect(() => {
    scroll.current?.scrollTo({y: settled.current * itemExtent, animated: false})
  }, [itemExtent])
  // On a slow phone, `selected` may name a row that the wheel has already passed. It must not roll back to it.
  const passed = useRef([selected])
  useEffect(() => {
    if (selected !== settled.current && passed.current.includes(selected)) return
    passed.current = []
    if (selected === settled.current) return
    settled.current = selected
    scroll.current?.scrollTo({y: selected * itemExtent, animated: true})
  })

  const turn = (row: number) => {
    const within = Math.max(0, Math.min(items.length - 1, row))
    if (within === settled.current) return
    settled.current = within
    passed.current.push(within)
    onTurn(within)
  }

  const roll = (row: number) => scroll.current?.scrollTo({y: row * itemExtent, animated: true})

  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Browsers report the end of scrolling late. A wheel that has been removed by then would report offset 0, the first
    // row.
    if (scroll.current) turn(Math.round(nativeEvent.contentOffset.y / itemExtent))
  }

  return (
    <View style={{height}}>
      <View style={[styles.band, {top: edge, height: itemExtent}]} />
      <ScrollView
        ref={scroll}
        // A single slider for keyboard and screen readers, which move it row by row.
        accessible
        tabIndex={0}
        {...scrollAccessibilityProps({
          role: 'slider',
          'aria-label': label,
          value: {now: selected, max: items.length - 1, text: items[selected]},
        })}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) => roll(selected + (nativeEvent.actionName === 'increment' ? 1 : -1))}
        showsVerticalScrollIndicator={false}
        contentOffset={{x: 0, y: selected * itemExtent}}
        snapToInterval={itemExtent}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={follow}
        style={[styles.wheel, {scrollPaddingTop: edge} as object]}
        contentContainerStyle={{paddingVertical: edge}}
      >
        {items.map((text, row) => (
          <View key={row} style={[styles.row, {height: itemExtent}]}>
            {Math.abs(row - selected) <= near && (
              <Tap forFingersOnly reach={0} onPress={() => roll(row)} style={styles.tap}>
                <Text numberOfLines={2} style={[textStyle, bend(row - selected)]}>
                  {text}
                </Text>
              </Tap>
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

/** Tilts and fades rows by their distance from the middle. */
function bend(distance: number) {
  const away = Math.min(3, Math.abs(distance))
  return {
    opacity: [1, 0.5, 0.3, 0.15][away],
    transform: [{perspective: 600}, {rotateX: `${Math.sign(distance) * away * 20}deg`}],
    // Browsers animate the change from row to row.
    transitionProperty: 'opacity, transform',
    transitionDuration: '120ms',
  }
}

const styles = StyleSheet.create({
  band: {position: 'absolute', left: 9, right: 9, borderRadius: 8, backgroundColor: 'rgba(118, 118, 128, 0.12)'},
  // Browsers have no `snapToInterval`, but can snap to the rows.
  wheel: {scrollSnapType: 'y mandatory', outlineOffset: -2} as object,
  row: {scrollSnapAlign: 'start', justifyContent: 'center'} as object,
  tap: {flex: 1, justifyContent: 'center', paddingHorizontal: 16},
})
