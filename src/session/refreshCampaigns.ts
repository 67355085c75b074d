import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {userDataState} from './appState'
import {rememberPerson} from './perUser'
import {readCampaigns} from './userData'

/** Brings coupons and promotions up to date, while what is known of them stays on the screen. False after a failure. */
export async function refreshCampaigns(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const answer = await askPath(paths.loyaltyQuery, {}, readCampaigns)
  if (!isSamePerson()) return true
  if (answer.kind !== 'answer') return false
  userDataState.setCampaigns(answer.data)
  return true
}
