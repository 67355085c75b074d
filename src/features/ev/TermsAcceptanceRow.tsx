import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {documentLink} from '@/design/controls/documentLink'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'

type TermsAcceptanceRowProps = {isTicked: boolean; onToggle: () => unknown; link: string | undefined}

/** Shown until the user has accepted the terms once. */
export const TermsAcceptanceRow = ({isTicked, onToggle, link}: TermsAcceptanceRowProps) => (
  <View style={styles.row}>
    <CheckBox checked={isTicked} label="Términos y condiciones" onToggle={onToggle} />
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
      Para continuar debes aceptar los <InlineLink text="Términos y condiciones" {...documentLink(link)} />
    </Text>
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginBottom: 12},
  text: {flex: 1},
})
