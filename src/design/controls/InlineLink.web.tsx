import {Text, type TextStyle} from 'react-native'
import {fontFace} from '@/platform/phone/fonts'
import {kitBlue} from '../palette'
import {useTapping} from '../tapping'
import type {AnyText} from '@/values/records'

/** Opens a page outside the app, or does something inside it. */
export type InlineLinkProps = {text: AnyText; isUnderlined?: boolean} & ({link: string} | {onPress: () => unknown})

const linkStyle: TextStyle = {color: kitBlue, ...fontFace(500)}
const underlined: TextStyle = {textDecorationLine: 'underline'}
/** A line of text is low: fingers may miss it by a little. Nothing moves because of it. */
const reach: TextStyle = {paddingVertical: 8, marginVertical: -8}

/** The part of a sentence that can be tapped: the browser's own link where it leaves the app, and keys reach both. */
export function InlineLink({text, isUnderlined, ...does}: InlineLinkProps) {
  const keys = useTapping('link')
  const anchor: object =
    'link' in does
      ? {href: does.link, hrefAttrs: does.link.startsWith('tel:') ? undefined : {target: 'blank', rel: 'noopener'}}
      : {...keys, role: 'link', onPress: () => does.onPress()}
  return (
    <Text {...anchor} style={[linkStyle, reach, isUnderlined && underlined]}>
      {text}
    </Text>
  )
}
