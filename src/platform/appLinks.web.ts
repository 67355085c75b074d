import {setting} from './settings'

let openedWith: string | undefined

/** The screens take over the address as soon as they are there; what stood in it at first was an app link. */
export function keepFirstAddress(path: string) {
  openedWith ??= path
}

/** The link with which the browser opened the app. */
export const initialLink = async (): Promise<string | undefined> =>
  openedWith && openedWith !== '/' ? setting('APP_LINK_DOMAIN') + openedWith : undefined

/** A browser opens each further link in a page of its own. */
export function onLink(_listener: (link: string) => void): void {}
