import {perUser} from '@/session/perUser'
import type {RedeemType} from '@/values/enumerations'

export type Campaign = {
  kind: RedeemType
  id: string
  /** Codes of the businesses that take it. */
  businesses: string[]
}

/** What the person is about to use in a store, for every screen until they have done so. */
class QuickRedemption {
  campaign: Campaign | undefined
  /** "CANJERAPIDO" from a screen, "DYNAMICLINK" from a link. */
  origin = ''

  begin(campaign: Campaign, origin: string) {
    this.campaign = campaign
    if (origin) this.origin = origin
  }
}

export const quickRedemption = perUser(() => new QuickRedemption())
