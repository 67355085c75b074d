import {AppConfig, paths} from '../../network/endpoints'
import {sendSignedPost} from '../../network/signedPost'
import {log} from '../../platform/log'
import {userDataState} from '../../session/appState'
import {rememberPerson} from '../../session/perUser'
import {readCampaigns} from '../../session/userData'

/** Brings coupons and promotions up to date, while what is known of them stays on the screen. */
export async function refreshPromotions(): Promise<void> {
  const isSamePerson = rememberPerson()
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.loyaltyQuery,
    {},
    {baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false, showLoader: false},
  )
  if (hasError || jsonResponse.statusCode !== '200' || !isSamePerson()) return
  try {
    userDataState.setCampaigns(readCampaigns(jsonResponse.data))
  } catch (error) {
    log.error('Error obteniendo los cupones. Error=> ', error)
  }
}
