/*
 * Draws the details of a shipment as headings with label and value pairs under them. `DetailRow`
 * styles a plain text itself and passes anything else through as it is, and `bagName` supplies
 * such a text.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavyText} from '../../../../design/palette'
import {bodyTextStyle14, mediumTextStyle, titleTextStyle16} from '../../../../design/text'
import {capitalise} from '../../../../values/words'
import type {ShipmentOrder} from '../orderRecord'

export const DetailHeading = ({text}: {text: string}) => (
  <Text role="heading" style={[titleTextStyle16(kitNavyText), styles.heading]}>
    {text}
  </Text>
)

type DetailRowProps = {
  label: string
  /** A text, or something that shows the value in its own way. */
  value: ReactNode
}

/**
 * The test is for a string, so a number has to be formatted into text first: it would otherwise
 * land outside `Text`, which React Native rejects.
 */
export const DetailRow = ({label, value}: DetailRowProps) => (
  <View style={styles.row}>
    <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>{label}</Text>
    {typeof value === 'string' ? <Text style={[mediumTextStyle(kitNavyText), styles.value]}>{value}</Text> : value}
  </View>
)

/** "Pequeña". */
export const bagName = ({sizeLabel}: ShipmentOrder['shipping']) => capitalise(sizeLabel)

const styles = StyleSheet.create({
  heading: {marginTop: 16},
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  label: {flexShrink: 1},
  value: {flex: 1, textAlign: 'right'},
})
