import {useNavigationState, useRoute} from '@react-navigation/native'
import {StatusBar} from 'react-native'

/** Clock and battery on a dark page, for as long as no other page covers it. */
export function LightStatusBar() {
  const {key} = useRoute()
  const isCovered = useNavigationState(({routes}) =>
    routes
      .slice(routes.findIndex(route => route.key === key) + 1)
      .some(({name}) => name !== 'dialog' && name !== 'sheet'),
  )
  return !isCovered && <StatusBar barStyle="light-content" />
}
