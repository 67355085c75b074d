import {StyleSheet, Text} from 'react-native'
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

/** What a map shows, to be chosen in a row over it. */
export function MapTabs<Key extends string | number>({tabs, chosen, onChoose, color, margin = 0}: MapTabsProps<Key>) {
  return (
    <CardRow role="tablist" contentContainerStyle={[styles.row, {paddingLeft: margin}]}>
      {tabs.map(({key, label}) => {
        const isChosen = key === chosen
        return (
          <Tap
            key={key}
            role="tab"
            selected={isChosen}
            onPress={() => onChoose(key)}
            reach={4}
            style={[styles.tab, isChosen && {borderColor: color, backgroundColor: color}]}
          >
            <Text style={mediumTextStyle(isChosen ? kitWhite : kitGreyText)}>{label}</Text>
          </Tap>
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
