import {useNavigationState, useRoute} from '@react-navigation/native'
import {StatusBar} from 'react-native'

/** Shows the system's status bar in white on a dark page, while no other page covers it. */
export function LightStatusBar() {
  const {key} = useRoute()
  const isCovered = useNavigationState(({routes}) =>
    routes
      .slice(routes.findIndex(route => route.key === key) + 1)
      .some(({name}) => name !== 'dialog' && name !== 'sheet'),
  )
  return !isCovered && <StatusBar barStyle="light-content" />
}
