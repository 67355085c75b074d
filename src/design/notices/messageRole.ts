import {Platform} from 'react-native'

/**
 * Has phones announce the text below the title of a dialog or of a page that consists of one message. Browsers read it with
 * the title. iOS only reads the first text of a new page by itself, and Android nothing.
 */
export const messageRole = ({isFirst = false} = {}) =>
  Platform.OS === 'web' || (Platform.OS === 'ios' && isFirst) ? undefined : 'status'
