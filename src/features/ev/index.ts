import {fetchPages} from '@/design/fetchPages'
import {currentPageName} from '@/design/navigation'
import {preferences} from '@/platform/preferences'

export {openEvStationsMap} from './openEvStationsMap'
export {forgetChargingTerms} from './terms'

const pages = () => fetchPages(() => import('./screens'))

/** The code on a charger, scanned or typed: leads to its connectors, or to the charge that runs there. */
export const startChargeFromCode = async (code: string) => (await pages())?.ambrel().handleScannedCode(code)

/** The charge that runs, or wherever it has got to. */
export const resumeChargeInProgress = async () => (await pages())?.ambrel().resumeChargeInProgress()

export const resumeFinishedCharge = async () => (await pages())?.ambrel().resumeFinishedCharge()

const introductionKey = 'onboardingMapAmbrel'

/** Whoever sees the map's chargers for the first time is asked whether they drive an electric car. */
export async function introduceCharging() {
  if ((await preferences.read(introductionKey)) === 'true') return
  // Nobody has asked for it: what cannot be loaded now comes another time, without a word.
  const screens = await import('./screens').catch(() => undefined)
  // The chargers may come when the person has already left the map.
  if (!screens || !currentPageName()?.startsWith('/map')) return
  await preferences.write(introductionKey, 'true')
  await screens.introduceCharging()
}

/** Whether a charge of this person is still to be paid. */
export const owesForCharge = async () => (await pages())?.owesForCharge() ?? false

/** The monthly plan: what it is, or what it offers. */
export const openSubscription = async () => (await pages())?.plan().openSubscriptionSummary()

/** The map's way to pay what is still owed for a charge. */
export const settlePendingCharge = async () => (await pages())?.ambrel().settleFromMap()
