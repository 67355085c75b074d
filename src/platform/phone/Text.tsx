import type {ComponentType} from 'react'
import type {TextProps} from 'react-native'

const {default: SystemText} = require('react-native/Libraries/Text/Text') as {default: ComponentType<TextProps>}

/**
 * What `Text` is on phones (see metro.config.js): letters are drawn in the size of the design. The system would enlarge
 * small ones more than large ones, and the boxes around them not at all.
 */
const Text = (props: TextProps) => <SystemText {...props} allowFontScaling={false} />

export default Text
