import {flag, or, record, text, whole, type Read} from '../../../values/records'
import {timeInZone} from '../../../values/zonedTime'

/** A registered home as the service sends and takes it: whatever is missing is null. */
export const readSiteRecord = record({
  id: or(text, null),
  name: or(text, null),
  display_name: or(text, null),
  address: or(text, null),
  timezone: or(text, null),
  created_at: or(whole, null),
  is_favorite: or(flag, null),
})

/** One of the "errors" with which the service refuses something. */
export const readFieldError = record({field: text, reason: text, message: text})

type SiteRecord = Read<typeof readSiteRecord>

type Site = {
  id: string | null
  /** What its owner calls it. */
  displayName: string | null
  address: string | null
  isFavorite: boolean | null
  /** As clocks there showed it; nothing when the moment or the zone is not known. */
  createdAt: string | undefined
}

export function toSite({id, display_name, address, is_favorite, created_at, timezone}: SiteRecord): Site {
  const createdAt = created_at === null || !timezone ? undefined : timeInZone(created_at, timezone)
  return {id, displayName: display_name, address, isFavorite: is_favorite, createdAt}
}
