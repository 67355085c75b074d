import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavyText} from '../../../../design/palette'
import {buildTextStyle} from '../../../../design/text'
import {capitalise} from '../../../../values/words'
import type {ShipmentOrder} from '../orderRecord'

export const DetailHeading = ({text}: {text: string}) => (
  <Text role="heading" style={[buildTextStyle({color: kitNavyText, weight: 700}), styles.heading]}>
    {text}
  </Text>
)

type DetailRowProps = {
  label: string
  /** A text, or something that shows the value in its own way. */
  value: ReactNode
}

export const DetailRow = ({label, value}: DetailRowProps) => (
  <View style={styles.row}>
    <Text style={[buildTextStyle({color: kitGreyText, size: 14}), styles.label]}>{label}</Text>
    {typeof value === 'string' ? (
      <Text style={[buildTextStyle({color: kitNavyText, size: 14, weight: 500}), styles.value]}>{value}</Text>
    ) : (
      value
    )}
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
