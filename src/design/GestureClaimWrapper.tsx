import type {ReactNode} from 'react'
import {View} from 'react-native'

/** Keeps touches on its content from whatever lies around it, like a sheet that a touch would close or drag. */
export function GestureClaimWrapper({children}: {children: ReactNode}) {
  return <View onStartShouldSetResponder={() => true}>{children}</View>
}
