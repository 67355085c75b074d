/*
 * Opens a page through `Linking`; a failure there rejects the returned promise.
 */
import {Linking} from 'react-native'

export const openInApp = (page: string): Promise<void> => Linking.openURL(page)
