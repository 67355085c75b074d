import type {ComponentType} from 'react'
import type {TextProps} from 'react-native'
import {announced, isAnnounced} from './spoken'

const {default: SystemText} = require('react-native/Libraries/Text/Text') as {default: ComponentType<TextProps>}
const AnnouncedText = announced(SystemText)

/**
 * Replaces React Native's `Text` on phones (see metro.config.js). Screen readers announce the same as in browsers, and font
 * scaling is disabled: the system would enlarge small text more than large text, and the boxes around it not at all.
 */
function Text(props: TextProps) {
  const Component = isAnnounced(props) ? AnnouncedText : SystemText
  return <Component {...props} allowFontScaling={false} />
}

export default Text
