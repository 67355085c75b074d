import type {ViewStyle} from 'react-native'

/** Clips content to its frame. */
export const clipped: ViewStyle = {overflow: 'hidden'}
