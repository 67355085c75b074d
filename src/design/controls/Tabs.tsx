/*
 * Draws a row of tabs and reports the key of the tapped one. The caller keeps the chosen key and
 * passes it back in, so this code has no state and doesn't show the content that belongs to a tab.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitErrorRed, kitGreyText, kitWhite} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

type TabsProps<Key extends string | number> = {
  tabs: readonly {
    key: Key
    label: AnyText
    /** Shows a dot, because this tab has something that needs the user's attention. */
    isMarked?: boolean
  }[]
  /**
   * Compared strictly with the keys of the tabs. If none is equal, no tab looks chosen.
   */
  chosen: Key
  /**
   * Also called when the user taps the tab that is already chosen.
   */
  onChoose: (key: Key) => unknown
  /** Colour of the chosen tab. */
  color?: string
}

/** Tabs that share the width of the page. */
export function Tabs<Key extends string | number>({tabs, chosen, onChoose, color = kitBlue}: TabsProps<Key>) {
  return (
    <View role="tablist" style={styles.row}>
      {tabs.map(({key, label, isMarked}) => {
        // Decides the text colour, the line below the tab and the state told to screen readers.
        const isOn = key === chosen
        return (
          <Tap
            key={key}
            role="tab"
            selected={isOn}
            onPress={() => onChoose(key)}
            reach={0}
            style={[styles.tab, isOn && {borderColor: color}]}
          >
            <Text style={[mediumTextStyle(isOn ? color : kitGreyText), styles.label]}>{label}</Text>
            {isMarked && <View style={styles.mark} />}
          </Tap>
        )
      })}
    </View>
  )
}

/**
 * Each tab has a transparent bottom border from the start. Choosing it only changes the colour, so
 * the label doesn't move.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', backgroundColor: kitWhite, borderBottomWidth: 1, borderColor: kitCardBorder},
  tab: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderBottomWidth: 2,
    borderColor: 'transparent',
  },
  label: {textAlign: 'center'},
  mark: {position: 'absolute', top: 10, right: 10, width: 8, height: 8, borderRadius: 4, backgroundColor: kitErrorRed},
})
