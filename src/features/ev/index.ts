import {fetchPages} from '@/design/fetchPages'
import {currentPageName} from '@/design/navigation'
import {preferences} from '@/platform/preferences'

export {openEvStationsMap} from './openEvStationsMap'
export {forgetChargingTerms} from './terms'

const pages = () => fetchPages(() => import('./screens'))

/** Handles a charger's code: opens its connectors, or an earlier charge that is not finished. */
export const startChargeFromCode = async (code: string) => (await pages())?.ambrel.begin().handleScannedCode(code)

/** Opens the last charge at the step that it has reached. */
export const resumeChargeInProgress = async () => (await pages())?.ambrel.begin().resumeChargeInProgress()

export const resumeFinishedCharge = async () => (await pages())?.ambrel.begin().resumeFinishedCharge()

const introductionKey = 'onboardingMapAmbrel'

/** Asks users who open the map's chargers for the first time whether they drive an electric car. */
export async function introduceCharging() {
  if ((await preferences.read(introductionKey)) === 'true') return
  // A failure shows no message, because the user has not asked for the introduction.
  const screens = await import('./screens').catch(() => undefined)
  // The user may have left the map before the code is loaded.
  if (!screens || !currentPageName()?.startsWith('/map')) return
  await preferences.write(introductionKey, 'true')
  await screens.introduceCharging()
}

/** Returns whether the user owes money for a charge; `false` when unknown. */
export const owesForCharge = async () => (await pages())?.owesForCharge() ?? false

/** Opens the user's monthly plan, or its offer. */
export const openSubscription = async () => (await pages())?.plan().openSubscriptionSummary()

/** Lets the user pay a charge's debt from the map. */
export const settlePendingCharge = async () => (await pages())?.ambrel.begin().settleFromMap()
