import {localOrigin} from './localOrigin'
import {setting} from './settings'

/** Returns a URL of the settings without a trailing "/", or an empty text if it is not set. */
export function address(name: string): string {
  const value = setting(name)
  // URLs of the local back end have no host.
  return value.startsWith('/') ? localOrigin() + value : value
}
