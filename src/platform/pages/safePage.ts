import {localOrigin} from '../localOrigin'

/**
 * Whether a page may be shown inside the app: only over HTTPS, or from the local back end. URLs come from external
 * sources.
 */
export function isSafePage(url: string): boolean {
  try {
    const {protocol, origin} = new URL(url)
    return protocol === 'https:' || (protocol === 'http:' && origin === new URL(localOrigin()).origin)
  } catch {
    return false
  }
}
