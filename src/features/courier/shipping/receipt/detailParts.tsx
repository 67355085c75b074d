import {StyleSheet, Text} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {titleTextStyle16} from '@/design/text'
import {capitalise} from '@/values/words'
import type {ShipmentOrder} from '../orderRecord'

export const DetailHeading = ({text}: {text: string}) => (
  <Text role="heading" style={[titleTextStyle16(kitNavyText), styles.heading]}>
    {text}
  </Text>
)

/** "Pequeña". */
export const bagName = ({sizeLabel}: ShipmentOrder['shipping']) => capitalise(sizeLabel)

const styles = StyleSheet.create({heading: {marginTop: 16, marginBottom: 8}})
