import type {ScrollView} from 'react-native'

/** Does nothing: phones scroll to the focused element by themselves. */
export const keepReachable = (_scroll: ScrollView | null) => {}
