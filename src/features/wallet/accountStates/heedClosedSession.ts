import {backAtHome} from '../WalletStore'

/** "404" in the place of a list says that the session was closed. The home asks for itself, and tells the person. */
export function heedClosedSession(code: string): void {
  if (code === '404') void backAtHome.run()
}
