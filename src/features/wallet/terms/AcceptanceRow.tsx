import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'

type AcceptanceRowProps = {
  isAccepted: boolean
  onToggle: () => unknown
  text: string
  /** Shown at the end of the text. Opens the document. */
  link?: {text: string; onPress: () => unknown}
}

/** A check box for terms or for a declaration of the user. */
export function AcceptanceRow({isAccepted, onToggle, text, link}: AcceptanceRowProps): ReactNode {
  return (
    <View style={styles.row}>
      <CheckBox label={text + (link?.text ?? '')} checked={isAccepted} onToggle={onToggle} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        {text}
        {link && <InlineLink text={link.text} onPress={link.onPress} />}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
