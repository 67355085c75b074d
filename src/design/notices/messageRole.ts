import {Platform} from 'react-native'

/**
 * Returns the role that makes phones announce the text below the title of a dialog, or of a page that consists of one
 * message. Browsers read this text together with the title. iOS reads only the first text of a new page by itself, and
 * Android none.
 */
export const messageRole = ({isFirst = false} = {}) =>
  Platform.OS === 'web' || (Platform.OS === 'ios' && isFirst) ? undefined : 'status'
