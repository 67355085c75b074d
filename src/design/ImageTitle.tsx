import {StyleSheet, Text, type DimensionValue} from 'react-native'
import {kitNavyText} from './palette'
import {mediumTextStyle} from './text'
import type {AnyText} from '@/values/records'

/** Text in place of an image that could not be loaded. Use it as the `caption` of a `NetworkImage`. */
export const ImageTitle = ({text, width}: {text: AnyText; width?: DimensionValue}) => (
  <Text numberOfLines={3} style={[mediumTextStyle(kitNavyText), styles.title, !!width && {width}]}>
    {text}
  </Text>
)

const styles = StyleSheet.create({title: {position: 'absolute', top: 12, left: 12, right: 12}})
