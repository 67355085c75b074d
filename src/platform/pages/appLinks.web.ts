import {setting} from '../settings'

/** Prefix of the URLs of screens. Any other URL is an app link. */
export const screenAddresses = '/-'

/** Read at start, before the first screen replaces the URL. */
const openedWith = location.pathname + location.search

/** Returns the link with which the browser opened the app. */
export const initialLink = async (): Promise<string | undefined> =>
  openedWith === '/' || openedWith.startsWith(screenAddresses) ? undefined : setting('APP_LINK_DOMAIN') + openedWith

/** Does nothing: a browser opens each further link in a new page. */
export function onLink(_listener: (link: string) => void): void {}
