import {useEffect, useRef} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {CardRow} from '../lists/CardRow'
import {kitGreyText, kitOptionBorder, kitWhite} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import {mapShadow} from './MapButton'

type MapTabsProps<Key> = {
  tabs: {key: Key; label: string}[]
  chosen?: Key
  onChoose: (key: Key) => unknown
  /** Of the chosen one. */
  color: string
  /** Room beside the first. */
  margin?: number
}

/** So much of the one before the chosen one stays in sight. */
const seenBefore = 48

/** What a map shows, to be chosen in a row over it. */
export function MapTabs<Key extends string | number>({tabs, chosen, onChoose, color, margin = 0}: MapTabsProps<Key>) {
  const row = useRef<ScrollView>(null)
  const places = useRef(new Map<Key | undefined, number>())
  useEffect(() => {
    const place = places.current.get(chosen)
    if (place !== undefined) row.current?.scrollTo({x: Math.max(0, place - seenBefore), animated: true})
  }, [chosen])
  return (
    <CardRow ref={row} role="tablist" contentContainerStyle={[styles.row, {paddingLeft: margin}]}>
      {tabs.map(({key, label}) => {
        const isChosen = key === chosen
        return (
          <View key={key} onLayout={({nativeEvent}) => places.current.set(key, nativeEvent.layout.x)}>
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

const styles = StyleSheet.create({
  row: {columnGap: 8, paddingRight: 16, paddingVertical: 4},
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
