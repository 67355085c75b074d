import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {userDataState} from './appState'
import {rememberPerson} from './perUser'
import {nextSequenceNumber} from './sequenceNumber'
import {readCampaigns} from './userData'

/**
 * Loads coupons and promotions again. The known ones stay on the screen, also after a failure. Returns whether the
 * `needed` list was loaded; without it, whether both were.
 */
export async function refreshCampaigns(needed?: 'cupones' | 'promociones'): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const askedAt = nextSequenceNumber()
  const answer = await askPath(paths.loyaltyQuery, {}, readCampaigns)
  if (!isSamePerson()) return true
  if (answer.kind !== 'answer') return false
  const {data} = answer
  userDataState.setCampaigns(data, askedAt)
  return needed ? !!data[needed] : !!data.cupones && !!data.promociones
}
