import {perUser} from '@/session/perUser'
import type {RedeemType} from '@/values/enumerations'

export type Campaign = {
  kind: RedeemType
  id: string
  /** Codes of the companies that accept the coupon or promotion. */
  businesses: string[]
}

/** The coupon or promotion that the user is about to use, for all pages on the way to a store. */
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
