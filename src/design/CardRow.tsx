import {ScrollView, type ScrollViewProps} from 'react-native'

/** Cards beside each other, more than the screen is wide. */
export function CardRow(props: ScrollViewProps) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} {...props} />
}
