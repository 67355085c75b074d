import type {ComponentType} from 'react'
import type {TextProps} from 'react-native'
import {spoken} from './spoken'

const {default: SystemText} = require('react-native/Libraries/Text/Text') as {default: ComponentType<TextProps>}

/**
 * Replaces React Native's `Text` on phones (see metro.config.js). Its role also works there, and font scaling is
 * disabled: the system would enlarge small text more than large text, and the boxes around it not at all.
 */
const Text = (props: TextProps) => <SystemText {...spoken(props)} allowFontScaling={false} />

export default Text
