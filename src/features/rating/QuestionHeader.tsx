/*
 * Shows a title and a text above a question, leaving out whichever is empty.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import type {AnyText} from '@/values/records'

export function QuestionHeader({title, text}: {title: AnyText; text: AnyText}) {
  // With both empty, the view would still add its bottom margin of 16.
  if (!title && !text) return null
  return (
    <View style={styles.header}>
      {!!title && <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>}
      {!!text && <Text style={captionTextStyle12(kitGreyText)}>{text}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({header: {rowGap: 4, marginBottom: 16}})
