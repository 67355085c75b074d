import {getInitialURL, addEventListener} from 'expo-linking'

/** Returns the link with which another app opened this one. */
export const initialLink = async (): Promise<string | undefined> => (await getInitialURL()) || undefined

/** Calls the listener for each link that opens the app while it runs. */
export function onLink(listener: (link: string) => void): void {
  addEventListener('url', ({url}) => listener(url))
}
