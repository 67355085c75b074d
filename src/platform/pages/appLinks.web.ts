import {setting} from '../settings'

/** Under this address every screen has its own; any other address is an app link. */
export const screenAddresses = '/-'

/** Read before the first screen takes over the address. */
const openedWith = location.pathname + location.search

/** The link with which the browser opened the app. */
export const initialLink = async (): Promise<string | undefined> =>
  openedWith === '/' || openedWith.startsWith(screenAddresses) ? undefined : setting('APP_LINK_DOMAIN') + openedWith

/** A browser opens each further link in a page of its own. */
export function onLink(_listener: (link: string) => void): void {}
