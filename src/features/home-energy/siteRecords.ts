import {flag, or, record, text, whole, type Read} from '@/values/records'
import {timeInZone} from '@/values/zonedTime'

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
export const readFieldError = record({reason: text})

type SiteRecord = Read<typeof readSiteRecord>

export type Site = {
  id: string | null
  /** What its owner calls it. */
  displayName: string | null
  address: string | null
  isFavorite: boolean | null
  /** As clocks there showed it; nothing when the moment or the zone is not known. */
  readonly createdAt: string | undefined
}

export function toSite({id, display_name, address, is_favorite, created_at, timezone}: SiteRecord): Site {
  return {
    id,
    displayName: display_name,
    address,
    isFavorite: is_favorite,
    // Only who asks for it hears of a zone that nobody knows.
    get createdAt() {
      return created_at === null || !timezone ? undefined : timeInZone(created_at, timezone)
    },
  }
}
