import type {Ref} from 'react'
import {ScrollView, type ScrollViewProps} from 'react-native'

/** A row of cards that scrolls horizontally. */
export function CardRow(props: ScrollViewProps & {ref?: Ref<ScrollView>}) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} keyboardShouldPersistTaps="handled" {...props} />
}
