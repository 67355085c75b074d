import type {ViewStyle} from 'react-native'

/**
 * Clips content to its frame. With `hidden` a browser would scroll the clipped part into view when a button there gets
 * the focus.
 */
export const clipped = {overflow: 'clip'} as unknown as ViewStyle
