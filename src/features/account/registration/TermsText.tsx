/*
 * Draws the parts of the terms as one flowing text with links inside it.
 */
import {StyleSheet, Text} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import type {TermsPart} from './termsParts'

/** The terms that the user accepts, with links to the documents. */
export function TermsText({parts}: {parts: TermsPart[]}) {
  // A link's text is also its key, so two links need different texts.
  return (
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
      {parts.map(({text, link}) => (link ? <InlineLink key={text} text={text} link={link} /> : text))}
    </Text>
  )
}

const styles = StyleSheet.create({text: {flex: 1}})
