/*
 * Offers the user's code and the activity of their invitations as two loadables, and reports an
 * arrived code to analytics.
 */
import {Loadable} from '@/design/loading/Loadable'
import {FBAppEvents, firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {perUser} from '@/session/perUser'
import {fetchReferralActivity, fetchReferralCode} from './referralApi'

async function fetchShare() {
  const share = await fetchReferralCode()
  // Without a code no event is sent, as the events carry it. A later successful load sends them
  // again.
  if (!share) return undefined
  const {referidoId: codigoReferido} = share
  FirebaseTagEvents.logScreenView(192, '/ref_home', 'Referidos  - Home', 'ref')
  firebaseGenericTag('comparte_gana', {codigoReferido, id_equipo: getDeviceId()})
  FBAppEvents.tagEvent('comparte_gana', {codigoReferido})
  return share
}

/** The user's code and the state of their invitations. */
export const referrals = perUser(() => ({
  share: new Loadable(fetchShare),
  activity: new Loadable(fetchReferralActivity),
}))
