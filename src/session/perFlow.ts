import {perUser} from './perUser'

/** Returns the current draft. */
export type Flow<T> = (() => T) & {
  /** Creates a draft that does not become the current one yet. */
  make(): T
  /** Makes this draft the current one. */
  take(other: T): T
  begin(): T
}

/**
 * A draft that several pages share. Starting the flow again on top of them, for example from a link, creates a new
 * draft and keeps theirs: `export const shipmentDraft = perFlow(() => new ShipmentDraft())`
 */
export function perFlow<T extends object>(make: () => T): Flow<T> {
  const held = perUser(() => ({current: make()}))
  const take = (other: T) => (held().current = other)
  return Object.assign(() => held().current, {make, take, begin: () => take(make())})
}
