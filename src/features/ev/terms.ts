import {preferences} from '@/platform/preferences'

/** Preference that is "true" once the user has accepted the terms of charging. */
export const termsKey = 'acceptTermsAmbrel'

/** Another user on this phone has to accept them, too. */
export const forgetChargingTerms = () => preferences.remove(termsKey)
