import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {capitalise} from '@/values/words'
import type {ShipmentOrder} from '../orderRecord'

export const DetailHeading = ({text}: {text: string}) => (
  <Heading size={16} style={styles.heading}>
    {text}
  </Heading>
)

/** "Pequeña". */
export const bagName = ({sizeLabel}: ShipmentOrder['shipping']) => capitalise(sizeLabel)

const styles = StyleSheet.create({heading: {marginTop: 16, marginBottom: 8}})
