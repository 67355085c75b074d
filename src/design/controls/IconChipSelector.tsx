/*
 * Shows a row of chips, each with an icon and a label, and reports the tapped one. Nothing is
 * stored here: the caller sets `selected` on the items, so a tap changes the look only after new
 * items are passed in. The number of items decides the layout.
 */
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '../lists/CardRow'
import {kitBlue, kitGreyText, kitOptionBorder, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {kitTextStyle14Medium} from '../text'

/** Icons are file names such as "bolt.svg". */
export type IconChip = {label: string; selectedIcon: string; unselectedIcon: string; selected: boolean}

/** Two chips share the row. More than two scroll sideways. */
export function IconChipSelector({items, onTap}: {items?: IconChip[]; onTap: (item: IconChip) => unknown}) {
  // Without a list nothing is drawn. An empty list still draws the scrolling row, with no chips in
  // it.
  if (!items) return null
  // The label doubles as the React key, so labels must differ within one list.
  const chips = items.map(item => <Chip key={item.label} item={item} onPress={() => onTap(item)} />)
  if (items.length === 2) return <View style={[styles.row, styles.spread]}>{chips}</View>
  return (
    <CardRow style={styles.line} contentContainerStyle={styles.row}>
      {chips}
    </CardRow>
  )
}

function Chip({item, onPress}: {item: IconChip; onPress: () => unknown}) {
  // Both looks set a border colour, so the chip keeps its size when it is selected.
  const look = item.selected
    ? {backgroundColor: kitBlue, borderColor: kitBlue}
    : {backgroundColor: kitWhite, borderColor: kitOptionBorder}
  return (
    <Tap onPress={onPress} selected={item.selected} reach={4} style={[styles.chip, look]}>
      <Picture
        name={`lib/assets/svg/${item.selected ? item.selectedIcon : item.unselectedIcon}`}
        width={20}
        height={20}
      />
      <Text style={kitTextStyle14Medium({color: item.selected ? '#F8F8F8' : kitGreyText})}>{item.label}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 8},
  // Without this, the scroll view would take all the remaining height.
  line: {flexGrow: 0},
  spread: {justifyContent: 'space-evenly'},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 24,
  },
})
