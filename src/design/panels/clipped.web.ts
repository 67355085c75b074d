import type {ViewStyle} from 'react-native'

/** What is only hidden a browser scrolls into sight with the first button there that gets the focus. */
export const clipped = {overflow: 'clip'} as unknown as ViewStyle
