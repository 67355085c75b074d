import {getInitialURL, addEventListener} from 'expo-linking'

/** The link with which another app opened this one. */
export const initialLink = async (): Promise<string | undefined> => (await getInitialURL()) || undefined

/** Hears of the links that reach the app while it runs. */
export function onLink(listener: (link: string) => void): void {
  addEventListener('url', ({url}) => listener(url))
}
