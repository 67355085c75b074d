import {preferences} from '@/platform/preferences'

/** Set once somebody has accepted the terms of charging. */
export const termsKey = 'acceptTermsAmbrel'

/** Whoever leaves has accepted them for themselves alone. */
export const forgetChargingTerms = () => preferences.remove(termsKey)
