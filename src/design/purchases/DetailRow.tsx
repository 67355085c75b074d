import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavyText} from '../palette'
import {bodyTextStyle14, boldTextStyle, mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

type DetailRowProps = {
  label: AnyText
  /** A text, or a component that shows the value. */
  value: ReactNode
  /** Further lines below the value. */
  more?: AnyText[]
  /** Without a line above it, for rows in a column with gaps. */
  isPlain?: boolean
  /** For a total. */
  isStrong?: boolean
  labelColor?: string
  color?: string
}

/** A row of a receipt: a label and its value. */
export function DetailRow({
  label,
  value,
  more = [],
  isPlain = false,
  isStrong = false,
  color = kitNavyText,
  labelColor = isStrong ? color : kitGreyText,
}: DetailRowProps) {
  return (
    <View style={[styles.row, !isPlain && styles.lined]}>
      <Text style={[isStrong ? boldTextStyle(labelColor) : bodyTextStyle14(labelColor), styles.label]}>{label}</Text>
      <View style={styles.values}>
        {typeof value === 'string' ? (
          <Text style={[isStrong ? boldTextStyle(color) : mediumTextStyle(color), styles.value]}>{value}</Text>
        ) : (
          value
        )}
        {more.filter(Boolean).map((line, index) => (
          <Text key={index} style={[bodyTextStyle14(kitGreyText), styles.value]}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 16},
  lined: {paddingVertical: 14, borderTopWidth: 1, borderColor: kitCardBorder},
  label: {maxWidth: '55%'},
  values: {flex: 1, minWidth: 0, alignItems: 'flex-end', rowGap: 4},
  // Transaction ids are long and contain no spaces.
  value: {maxWidth: '100%', textAlign: 'right'},
})
