import {Linking} from 'react-native'

/** A browser knows one way to open a page. */
export const openInApp = (page: string): Promise<void> => Linking.openURL(page)
