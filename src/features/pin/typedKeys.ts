import type {ViewProps} from 'react-native'

/** Phones have no keys beside those on the screen. */
export const typedKeys = (_onKey: (key: string) => void): ViewProps => ({})
