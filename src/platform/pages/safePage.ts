import {localOrigin} from '../localOrigin'

/** Addresses come from anywhere: only pages that nobody can tamper with on their way are shown inside the app. */
export function isSafePage(url: string): boolean {
  try {
    const {protocol, origin} = new URL(url)
    return protocol === 'https:' || (protocol === 'http:' && origin === new URL(localOrigin()).origin)
  } catch {
    return false
  }
}
