import type {ViewProps} from 'react-native'
import {beginTouch, isStray} from './doubleTap'

/** Props of the view around the whole app. They keep stray touches from all controls. */
export const tapGuard: ViewProps = {
  onStartShouldSetResponderCapture({nativeEvent: {timestamp, pageX, pageY}}) {
    beginTouch({at: timestamp, x: pageX, y: pageY})
    return isStray()
  },
}
