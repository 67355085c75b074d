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

/** Fetches the entries before the oldest, and says whether there were any. */
export type Older = Loadable<'some' | 'none'>

/** So far ahead of the end the next entries are fetched. */
const ahead = 200

/** For a page's scroll view: fetches older entries as long as the end of those that are there is in sight. */
export function useOlder(older: Older) {
  const sight = useRef({bottom: 0, height: 0, end: 0})
  const look = () => {
    const {bottom, height, end} = sight.current
    const isAtEnd = !!height && bottom + height + ahead > end
    if (isAtEnd && !older.isLoading && !older.hasFailed && older.value !== 'none') void older.load()
  }
  // Whoever has the end in sight while the list is loaded anew does not have to move for it.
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

/** Stands below the oldest entry. */
export const ListEnd = observer(function ListEnd({
  of,
  nothing,
}: {
  of: Older
  /** Says that there are no more. */ nothing: string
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
