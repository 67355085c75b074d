import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {RedeemType} from '@/values/enumerations'
import {ExpiredCampaignSheet, expiredCampaign} from './ExpiredCampaignSheet'
import {startQuickRedemption} from './startQuickRedemption'

/** Pushes and mails lead to a coupon or a promotion by its id; the person may no longer have it. */
export async function openCampaignLink(kind: RedeemType, id: string): Promise<void> {
  const {cupones, promociones} = userDataState.current
  const campaign =
    kind === 'coupon'
      ? cupones.find(({cuponId}) => cuponId === id)
      : promociones.find(({codigoPromocion}) => codigoPromocion === id)
  if (campaign) {
    return startQuickRedemption({kind, id, businesses: campaign.codigoEmpresa_validacion}, 'DYNAMICLINK')
  }
  ask(close => <ExpiredCampaignSheet kind={kind} id={id} onClose={close} />, 'sheet')
  firebaseGenericTag('modal_informacion_ver', expiredCampaign(id))
}
