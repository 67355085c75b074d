import {Text, type TextStyle} from 'react-native'
import {fontFace} from '@/platform/phone/fonts'
import {kitBlue} from '../palette'
import {usePressProps} from '../pressProps'
import type {AnyText} from '@/values/records'

/** Either opens a URL outside the app or runs an action. */
export type InlineLinkProps = {text: AnyText; isUnderlined?: boolean} & ({link: string} | {onPress: () => unknown})

const linkStyle: TextStyle = {color: kitBlue, ...fontFace(500)}
const underlined: TextStyle = {textDecorationLine: 'underline'}
/** Enlarges the touch area of a line of text without moving anything. */
const reach: TextStyle = {paddingVertical: 8, marginVertical: -8}

/** A link inside a sentence, which the keyboard can reach. A URL becomes a real `<a>` element. */
export function InlineLink({text, isUnderlined, ...does}: InlineLinkProps) {
  const pressProps = usePressProps('link')
  const anchor: object =
    'link' in does
      ? {href: does.link, hrefAttrs: does.link.startsWith('tel:') ? undefined : {target: 'blank', rel: 'noopener'}}
      : {...pressProps, role: 'link', onPress: () => does.onPress()}
  return (
    <Text {...anchor} style={[linkStyle, reach, isUnderlined && underlined]}>
      {text}
    </Text>
  )
}
