import {AppConfig, paths} from '../network/endpoints'
import {sendSignedPost} from '../network/signedPost'
import {log} from '../platform/log'
import {userDataState} from './appState'
import {rememberPerson} from './perUser'
import {readCampaigns} from './userData'

/** Brings coupons and promotions up to date, while what is known of them stays on the screen. False after a failure. */
export async function refreshCampaigns(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.loyaltyQuery,
    {},
    {baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false, showLoader: false},
  )
  if (!isSamePerson()) return true
  if (hasError || jsonResponse.statusCode !== '200') return false
  try {
    userDataState.setCampaigns(readCampaigns(jsonResponse.data))
    return true
  } catch (error) {
    log.error('Error obteniendo los cupones. Error=> ', error)
    return false
  }
}
