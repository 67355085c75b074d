/*
 * Asks for one row per column in a sheet and resolves with the row numbers. The view keeps the
 * selection as state: a turning wheel reports its row, `choose` fits the columns to it, and the
 * next render derives the options of each column from the result through `wheelColumns`. The
 * caller hears of turns through `onTurn`, but gets the selection as a whole only once it is
 * confirmed.
 */
import {useState} from 'react'
import {StyleSheet, Text, View, type TextStyle, type ViewStyle} from 'react-native'
import {useClose} from '../overlays/closing'
import {Motion} from '../motion/Motion'
import {kitNavy} from '../palette'
import {ask} from '../questions'
import {Sheet} from '../Sheet'
import {Tap} from '../Tap'
import {appTextStyle} from '../text'
import {Wheel} from './Wheel'
import {choose, wheelColumns, withinWheels, type PickerItemTree} from './wheelTree'

export type WheelPicker = {
  /** Name of the sheet for screen readers. */
  label?: string
  /** A list, or a tree whose columns depend on each other (`pickerTree`). */
  data: PickerItemTree
  /** The selected row of each column. */
  selecteds?: number[]
  height?: number
  itemExtent?: number
  columnPadding?: ViewStyle
  textStyle?: TextStyle
  cancelTextStyle?: TextStyle
  confirmTextStyle?: TextStyle
  textAlign?: 'left' | 'center' | 'right'
  cancelText?: string
  confirmText?: string
  backgroundColour?: string
  /** A choice resets all columns to its right to their first row. */
  changeToFirst?: boolean
  /**
   * Replaces the thin lines above and below the buttons rather than adding to them.
   */
  headerDecoration?: ViewStyle
  /** Called whenever a wheel reaches another row. */
  onTurn?: (column: number, row: number) => unknown
  /**
   * Runs before the promise of `showWheelPicker` resolves, and its own result is not awaited.
   */
  onConfirm?: (picker: WheelPicker, selecteds: number[]) => unknown
}

/** Lets the user choose with wheels. Returns the selected rows, or `undefined` when the user closes the sheet. */
export async function showWheelPicker(picker: WheelPicker): Promise<number[] | undefined> {
  const selecteds = await ask<number[]>(
    answer => (
      <Sheet onClose={answer} label={picker.label}>
        <WheelPickerView picker={picker} />
      </Sheet>
    ),
    'sheet',
  ).answered
  // An empty list is still an answer and is reported. Closing without a choice gives `undefined`
  // and skips the callback.
  if (selecteds) picker.onConfirm?.(picker, selecteds)
  return selecteds
}

function WheelPickerView({picker}: {picker: WheelPicker}) {
  // With these defaults `Wheel` leaves (150 - 28) / 2 = 61 above and below the selected row.
  const {data, height = 150, itemExtent = 28, cancelText = 'Cerrar', confirmText = 'Aceptar'} = picker
  const close = useClose()
  // Rows that don't exist are moved into range before the first render. Empty data has no columns,
  // so `withinWheels` would return an empty list; the caller's rows are kept instead.
  const [selecteds, setSelecteds] = useState(() =>
    data.length > 0 ? withinWheels(data, picker.selecteds ?? []) : (picker.selecteds ?? []),
  )
  const turn = (column: number, row: number) => {
    // A turn may also change columns to the right: if row 0 has three options below it and row 1
    // has one, turning the first column of [0, 2] to row 1 gives [1, 0]. The updater builds on the
    // latest selection even if two wheels turn before a render.
    setSelecteds(before => choose(data, before, column, row, picker.changeToFirst ?? false))
    picker.onTurn?.(column, row)
  }

  return (
    <View style={{backgroundColor: picker.backgroundColour}}>
      <View style={[styles.header, picker.headerDecoration ?? styles.lines]}>
        {!!cancelText && <HeaderButton text={cancelText} style={picker.cancelTextStyle} onPress={() => close()} />}
        <View style={styles.stretch} />
        {!!confirmText && (
          <HeaderButton text={confirmText} style={picker.confirmTextStyle} onPress={() => close(selecteds)} />
        )}
      </View>
      <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={300} style={styles.columns}>
        {wheelColumns(data, selecteds).map((items, column) => (
          <View key={column} style={[styles.column, {height}, picker.columnPadding]}>
            <Wheel
              // The key creates a new wheel when the selection to its left changes.
              key={selecteds.slice(0, column).join()}
              label={picker.label}
              items={items.map(item => item.value)}
              selected={selecteds[column] ?? 0}
              onTurn={row => turn(column, row)}
              height={height}
              itemExtent={itemExtent}
              textStyle={{
                ...appTextStyle('#000000DD', 400, 18),
                textAlign: picker.textAlign ?? 'center',
                ...picker.textStyle,
              }}
            />
          </View>
        ))}
      </Motion>
    </View>
  )
}

function HeaderButton({text, style, onPress}: {text: string; style?: TextStyle; onPress: () => void}) {
  return (
    <Tap onPress={onPress} style={styles.button}>
      <Text numberOfLines={1} style={[appTextStyle(kitNavy, 500, 18), style]}>
        {text}
      </Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  header: {flexDirection: 'row', alignItems: 'center'},
  lines: {borderTopWidth: 0.5, borderBottomWidth: 0.5, borderColor: '#0000001F'},
  stretch: {flex: 1},
  button: {minWidth: 88, height: 42, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center'},
  columns: {flexDirection: 'row'},
  column: {flex: 1},
})
