import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import {tellProblem} from './evApi'

type TermsAcceptanceRowProps = {isTicked: boolean; onToggle: () => unknown; link: string | undefined}

const noTerms = 'No pudimos cargar los términos y condiciones. Inténtalo más tarde.'

/** Shown until the user has accepted the terms once. */
export const TermsAcceptanceRow = ({isTicked, onToggle, link}: TermsAcceptanceRowProps) => (
  <View style={styles.row}>
    <CheckBox checked={isTicked} label="Términos y condiciones" onToggle={onToggle} />
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
      Para continuar debes aceptar los{' '}
      <InlineLink text="Términos y condiciones" {...(link ? {link} : {onPress: () => tellProblem(noTerms)})} />
    </Text>
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginBottom: 12},
  text: {flex: 1},
})
