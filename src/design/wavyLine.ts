import type {TextStyle} from 'react-native'

/** Phones draw no wavy lines. */
export const wavyLine: TextStyle = {}
