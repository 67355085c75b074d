import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {
  StyleSheet,
  Text,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native'
import type {Loadable} from '../loading/Loadable'
import {Outdated} from '../loading/Outdated'
import {OrvelLoader} from '../OrvelLoader'
import {kitGreyText} from '../palette'
import {bodyTextStyle14} from '../text'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Loads entries that are older than those in the list. The value tells whether there were any. */
export type Older = Loadable<'some' | 'none'>

/** Points before the end at which the next entries are requested. */
const loadDistance = 200

/** Returns props for a page's scroll view: it loads older entries while the end of the list is in sight. */
export function useOlder(older: Older) {
  const sight = useRef({bottom: 0, height: 0, end: 0})
  const look = () => {
    const {bottom, height, end} = sight.current
    const isAtEnd = !!height && bottom + height + loadDistance > end
    if (isAtEnd && !older.isLoading && !older.hasFailed && older.value !== 'none') void older.load()
  }
  // After the list has been loaded again, the end may be in sight without any scrolling.
  const isNew = older.value === undefined && !older.isLoading
  const lookAgain = useEffectEvent(look)
  useEffect(() => {
    if (isNew) lookAgain()
  }, [isNew])
  return {
    scrollEventThrottle: 64,
    onLayout({nativeEvent}: LayoutChangeEvent) {
      sight.current.height = nativeEvent.layout.height
      look()
    },
    onContentSizeChange(_width: number, end: number) {
      sight.current.end = end
      look()
    },
    onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
      sight.current.bottom = nativeEvent.contentOffset.y
      look()
    },
  }
}

/** Shown below the oldest entry: loading, failed, or no more entries. */
export const ListEnd = observer(function ListEnd({
  of,
  nothing,
}: {
  of: Older
  /** Text when there are no more entries. */ nothing: string
}) {
  return (
    <View style={styles.end}>
      {of.hasFailed ? (
        <Outdated of={of} text="No pudimos cargar más" />
      ) : of.value === 'none' ? (
        <Text style={bodyTextStyle14(kitGreyText)}>{nothing}</Text>
      ) : (
        of.isLoading && <OrvelLoader size={35} />
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  end: {minHeight: 35, alignItems: 'center', justifyContent: 'center'},
})
