import {perUser} from './perUser'

/** Gives what the person is gathering now. */
export type Flow<T> = (() => T) & {
  /** Goes on with this one. */
  take(other: T): T
  begin(): T
}

/**
 * What somebody gathers on several pages, one after the other. Whoever begins the same over those pages, after a link say,
 * leaves what was begun there as it is: `export const shipmentDraft = perFlow(() => new ShipmentDraft())`
 */
export function perFlow<T extends object>(make: () => T): Flow<T> {
  const held = perUser(() => ({current: make()}))
  const take = (other: T) => (held().current = other)
  return Object.assign(() => held().current, {take, begin: () => take(make())})
}
