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
  /** Of the chosen one. */
  color: string
  /** Room beside the first. */
  margin?: number
}

/** So much of the one before the chosen one stays in sight; less of one would only be a crumb. */
const seenBefore = 48
const gap = 8
const lastMargin = 16

type Span = {x: number; width: number}

/** What a map shows, to be chosen in a row over it. */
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

/** The room after the last one with which the row's end shows no crumb at its beginning. */
function spareAfter(spans: Span[], width: number): number {
  const ends = spans.map(span => span.x + span.width)
  const start = Math.max(...ends) + lastMargin - width
  const crumb = Math.min(...ends.filter(end => end > start)) - start
  return width && start > 0 && crumb < seenBefore ? crumb + gap : 0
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
