import {Text, type TextStyle} from 'react-native'
import {fontFace} from '@/platform/phone/fonts'
import {launchURL} from '@/platform/launchURL'
import {kitBlue} from '../palette'
import type {AnyText} from '@/values/records'

/** Either opens a URL outside the app or runs an action. */
export type InlineLinkProps = {text: AnyText; isUnderlined?: boolean} & ({link: string} | {onPress: () => unknown})

const linkStyle: TextStyle = {color: kitBlue, ...fontFace(500)}
const underlined: TextStyle = {textDecorationLine: 'underline'}

/** A link inside a sentence, in its font size. */
export const InlineLink = ({text, isUnderlined, ...does}: InlineLinkProps) => (
  <Text
    role="link"
    onPress={() => ('link' in does ? launchURL(does.link) : does.onPress())}
    style={[linkStyle, isUnderlined && underlined]}
  >
    {text}
  </Text>
)
