import type {ReactNode} from 'react'
import type {ViewProps} from 'react-native'
import {announced, isAnnounced, labelled} from './spoken'

const {default: SystemView} = require('react-native/Libraries/Components/View/View') as {
  default: (props: ViewProps) => ReactNode
}
const AnnouncedView = announced(SystemView)

/**
 * Replaces React Native's `View` on phones (see metro.config.js), so that screen readers announce and find the same as in
 * browsers. Calls it as a function, because another component around each view would slow down every page.
 */
const View = (props: ViewProps) => (isAnnounced(props) ? <AnnouncedView {...props} /> : SystemView(labelled(props)))

export default View
