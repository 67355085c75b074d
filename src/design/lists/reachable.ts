import type {ScrollView} from 'react-native'

/** Phones scroll by themselves for who uses keys. */
export const keepReachable = (_scroll: ScrollView | null) => {}
