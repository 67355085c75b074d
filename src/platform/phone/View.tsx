import type {ReactNode} from 'react'
import type {ViewProps} from 'react-native'
import {spoken} from './spoken'

const {default: SystemView} = require('react-native/Libraries/Components/View/View') as {
  default: (props: ViewProps) => ReactNode
}

/**
 * Replaces React Native's `View` on phones (see metro.config.js), so that its role also works there. Calls it as a
 * function, because another component around each view would slow down every page.
 */
const View = (props: ViewProps) => SystemView(spoken(props))

export default View
