import type {ViewStyle} from 'react-native'

/** Cuts off what lies beyond a frame. */
export const clipped: ViewStyle = {overflow: 'hidden'}
