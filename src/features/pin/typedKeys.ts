import type {ViewProps} from 'react-native'

/** Phones only have the keys on the screen. */
export const typedKeys = (_onKey: (key: string) => void): ViewProps => ({})
