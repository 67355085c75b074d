import {flag, or, record, text, whole, type Read} from '@/values/records'
import {timeInZone} from '@/values/zonedTime'

/** Reads a registered home; missing keys become `null`. */
export const readSiteRecord = record({
  id: or(text, null),
  name: or(text, null),
  display_name: or(text, null),
  address: or(text, null),
  timezone: or(text, null),
  created_at: or(whole, null),
  is_favorite: or(flag, null),
})

/** Reads an entry of the "errors" in a refusal. */
export const readFieldError = record({reason: text})

type SiteRecord = Read<typeof readSiteRecord>

export type Site = {
  id: string | null
  /** The alias. */
  displayName: string | null
  address: string | null
  isFavorite: boolean | null
  /** In the home's time zone; `undefined` if the date or the zone is missing. */
  readonly createdAt: string | undefined
}

export function toSite({id, display_name, address, is_favorite, created_at, timezone}: SiteRecord): Site {
  return {
    id,
    displayName: display_name,
    address,
    isFavorite: is_favorite,
    // Computed on demand, because an unknown time zone throws.
    get createdAt() {
      return created_at === null || !timezone ? undefined : timeInZone(created_at, timezone)
    },
  }
}
