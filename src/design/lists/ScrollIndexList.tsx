import type {ReactNode} from 'react'
import {ScrollView, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native'
import {Tap} from '../Tap'

type ScrollIndexListProps = {
  itemCount: number
  itemBuilder: (index: number) => ReactNode
  /** Called with the index of the item that was tapped or reached by scrolling. */
  onIndexChanged: (index: number) => void
}

export function ScrollIndexList({itemCount, itemBuilder, onIndexChanged}: ScrollIndexListProps) {
  const follow = ({
    nativeEvent: {contentOffset, contentSize, layoutMeasurement},
  }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const index = indexAt(contentOffset.x, contentSize.width - layoutMeasurement.width, itemCount)
    if (index !== undefined) onIndexChanged(index)
  }
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={follow}
      contentContainerStyle={{paddingRight: 10}}
    >
      {Array.from({length: itemCount}, (_, index) => (
        <Tap key={index} onPress={() => onIndexChanged(index)}>
          {itemBuilder(index)}
        </Tap>
      ))}
    </ScrollView>
  )
}

/** Returns `undefined` for an offset outside the list, or when the list is too short to tell items apart. */
function indexAt(offset: number, furthest: number, itemCount: number) {
  const step = furthest / itemCount - 1
  if (offset < 0 || offset > furthest || step <= 0) return undefined
  const index = Math.floor(offset / step)
  return index < itemCount ? index : undefined
}
