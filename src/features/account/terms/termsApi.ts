import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import type {PendingLegalTerm} from '../../../session/appState'

/** Tells the back end how far the person has come with these documents; false when it has not taken note. */
async function updateTermsStatus(documents: PendingLegalTerm[], tipo: string, key: string): Promise<boolean> {
  const versions = documents.map(({type, version}) => ({tipo: type, version}))
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.parameters,
    {tipo, [key]: versions},
    {baseUrl: AppConfig.endpoints.peopleBase, checkStatus: false},
  )
  const isUpdated = !hasError && jsonResponse.statusCode === '200'
  log.debug(isUpdated ? 'Updated terms and conditions' : 'Error updating terms and conditions.')
  return isUpdated
}

/** The person has been told of new versions. */
export const notifyTermsShown = (documents: PendingLegalTerm[]) =>
  updateTermsStatus(
    documents.filter(({state}) => state === 'notify'),
    'TyCNotifica',
    'tycNotificados',
  )

export const acceptPendingTerms = (documents: PendingLegalTerm[]) =>
  updateTermsStatus(
    documents.filter(({state}) => state !== 'accepted'),
    'TyCAcepta',
    'tycAceptados',
  )
