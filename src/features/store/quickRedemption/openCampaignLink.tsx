import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {ask} from '@/design/questions'
import {tellFailure} from '@/network/change'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {couponStateOf} from '@/session/coupons'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import type {RedeemType} from '@/values/enumerations'
import {ExpiredCampaignSheet, expiredCampaign} from './ExpiredCampaignSheet'
import {startQuickRedemption} from './startQuickRedemption'

/** Opens a coupon or a promotion from a push message or an e-mail. The user may no longer have it. */
export async function openCampaignLink(kind: RedeemType, id: string): Promise<void> {
  // The campaign may be newer than the lists on the phone.
  if (!findCampaign(kind, id)) {
    const refreshed = await fetchOnPage(() => refreshCampaigns(kind === 'coupon' ? 'cupones' : 'promociones'), 'Tindra')
    if (!refreshed) return
    if (!refreshed.answer) return tellFailure({kind: 'lost'})
  }
  const campaign = findCampaign(kind, id)
  // The list also contains coupons that have expired or were used.
  const state = campaign && 'cuponId' in campaign ? couponStateOf(campaign) : 'available'
  if (campaign && state === 'available') {
    return startQuickRedemption({kind, id, businesses: campaign.codigoEmpresa_validacion}, 'DYNAMICLINK')
  }
  ask(close => <ExpiredCampaignSheet kind={kind} id={id} isUsed={state === 'used'} onClose={close} />, 'sheet')
  firebaseGenericTag('modal_informacion_ver', expiredCampaign(id))
}

function findCampaign(kind: RedeemType, id: string) {
  const {cupones, promociones} = userDataState.current
  return kind === 'coupon'
    ? cupones.find(({cuponId}) => cuponId === id)
    : promociones.find(({codigoPromocion}) => codigoPromocion === id)
}
