import {AppConfig, paths} from '../network/endpoints'
import {sendSignedPost} from '../network/signedPost'
import {log} from '../platform/log'
import {map} from '../values/records'
import {setUserPaymentMethods} from './paymentSelection'
import {rememberPerson} from './perUser'
import {readPaymentForms} from './userData'

/** Brings the enrolled ways to pay up to date; false when that has failed. The caller tells the person. */
export async function fetchPaymentMethods(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.paymentMethods,
    {},
    {method: 'GET', baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false, showLoader: false},
  )
  if (hasError || !isSamePerson()) return false
  try {
    setUserPaymentMethods(readPaymentForms(map(jsonResponse.data).formasDePago))
    return true
  } catch (error) {
    log.error('[fetchPaymentMethods] error => ', error)
    return false
  }
}
