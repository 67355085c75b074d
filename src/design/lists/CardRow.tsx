import type {Ref} from 'react'
import {ScrollView, type ScrollViewProps} from 'react-native'

/** Cards beside each other, more than the screen is wide. */
export function CardRow(props: ScrollViewProps & {ref?: Ref<ScrollView>}) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} keyboardShouldPersistTaps="handled" {...props} />
}
