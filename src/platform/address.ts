import {localOrigin} from './localOrigin'
import {setting} from './settings'

/** An address of the settings, without a trailing "/"; empty where nobody is to be asked. */
export function address(name: string): string {
  const value = setting(name)
  // The local back end's own addresses have no host.
  return value.startsWith('/') ? localOrigin() + value : value
}
