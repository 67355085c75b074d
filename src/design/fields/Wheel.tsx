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
import {spokenScroll} from '../lists/spokenScroll'
import {Tap} from '../Tap'

type WheelProps = {
  /** What a screen reader says, where one wheel stands beside others. */
  label?: string
  items: string[]
  selected: number
  onTurn: (row: number) => void
  height: number
  itemExtent: number
  textStyle: TextStyle
}

/** One rolling column; the row in the middle is chosen. */
export function Wheel({label, items, selected, onTurn, height, itemExtent, textStyle}: WheelProps) {
  const scroll = useRef<ScrollView>(null)
  const settled = useRef(selected)
  const edge = (height - itemExtent) / 2
  // Rows out of sight keep their place, but are not drawn: a wheel may hold a century.
  const near = Math.ceil(height / itemExtent) + 2

  // Browsers do not begin at an offset.
  useLayoutEffect(() => {
    scroll.current?.scrollTo({y: settled.current * itemExtent, animated: false})
  }, [itemExtent])
  // On a busy phone a row that the wheel has passed comes back as `selected` while it rolls on: not to be followed.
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
    // Browsers tell the end of a movement a moment later: a wheel that has gone by then seems to stand at its first row.
    if (scroll.current) turn(Math.round(nativeEvent.contentOffset.y / itemExtent))
  }

  return (
    <View style={{height}}>
      <View style={[styles.band, {top: edge, height: itemExtent}]} />
      <ScrollView
        ref={scroll}
        // One control for keys and screen readers, which turn it row by row.
        accessible
        tabIndex={0}
        {...spokenScroll({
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

/** Rows away from the middle turn to the back and fade. */
function bend(distance: number) {
  const away = Math.min(3, Math.abs(distance))
  return {
    opacity: [1, 0.5, 0.3, 0.15][away],
    transform: [{perspective: 600}, {rotateX: `${Math.sign(distance) * away * 20}deg`}],
    // Browsers roll smoothly from row to row.
    transitionProperty: 'opacity, transform',
    transitionDuration: '120ms',
  }
}

const styles = StyleSheet.create({
  band: {position: 'absolute', left: 9, right: 9, borderRadius: 8, backgroundColor: 'rgba(118, 118, 128, 0.12)'},
  // Browsers know no snapping to an interval, but to the rows themselves.
  wheel: {scrollSnapType: 'y mandatory', outlineOffset: -2} as object,
  row: {scrollSnapAlign: 'start', justifyContent: 'center'} as object,
  tap: {flex: 1, justifyContent: 'center', paddingHorizontal: 16},
})
