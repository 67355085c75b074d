import {useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {CardRow} from '../lists/CardRow'
import {kitGreyText, kitOptionBorder, kitWhite} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import {mapShadow} from './MapButton'
import type {AnyText} from '@/values/records'

type MapTabsProps<Key> = {
  tabs: {key: Key; label: AnyText}[]
  chosen?: Key
  onChoose: (key: Key) => unknown
  /** Background and border of the chosen tab. */
  color: string
  /** Space before the first tab. */
  margin?: number
}

/** Points of the previous tab that stay visible before the chosen one. Less would not be recognisable. */
const seenBefore = 48
const gap = 8
const lastMargin = 16

type Span = {x: number; width: number}

/** A row of tabs over a map that select what it shows. */
export function MapTabs<Key extends string | number>({tabs, chosen, onChoose, color, margin = 0}: MapTabsProps<Key>) {
  const row = useRef<ScrollView>(null)
  const [spans, setSpans] = useState<Partial<Record<Key, Span>>>({})
  const [width, setWidth] = useState(0)
  const spare = spareAfter(
    tabs.flatMap(({key}) => spans[key] ?? []),
    width,
  )
  const place = chosen === undefined ? undefined : spans[chosen]?.x
  useEffect(() => {
    if (place !== undefined) row.current?.scrollTo({x: Math.max(0, place - seenBefore), animated: true})
  }, [place, spare])
  return (
    <CardRow
      ref={row}
      role="tablist"
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      contentContainerStyle={[styles.row, {paddingLeft: margin, paddingRight: lastMargin + spare}]}
    >
      {tabs.map(({key, label}) => {
        const isChosen = key === chosen
        return (
          <View key={key} onLayout={({nativeEvent}) => setSpans(known => ({...known, [key]: nativeEvent.layout}))}>
            <Tap
              role="tab"
              selected={isChosen}
              onPress={() => onChoose(key)}
              reach={4}
              style={[styles.tab, isChosen && {borderColor: color, backgroundColor: color}]}
            >
              <Text style={mediumTextStyle(isChosen ? kitWhite : kitGreyText)}>{label}</Text>
            </Tap>
          </View>
        )
      })}
    </CardRow>
  )
}

/** Returns the space after the last tab that prevents a narrow strip of a tab at the beginning of the row. */
function spareAfter(spans: Span[], width: number): number {
  const ends = spans.map(span => span.x + span.width)
  const start = Math.max(...ends) + lastMargin - width
  const stripWidth = Math.min(...ends.filter(end => end > start)) - start
  return width && start > 0 && stripWidth < seenBefore ? stripWidth + gap : 0
}

const styles = StyleSheet.create({
  row: {columnGap: gap, paddingVertical: 4},
  tab: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
    boxShadow: mapShadow,
  },
})
