import {makeChange} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath, done} from '@/network/operation'
import type {PendingLegalTerm} from '@/session/appState'
import {inRecord} from '@/session/userRecord'

const accepted = 0

const versionsOf = (documents: PendingLegalTerm[]) => documents.map(({type, version}) => ({tipo: type, version}))

/** Reports that the user has seen new versions. No caller waits for the response. */
export const notifyTermsShown = (documents: PendingLegalTerm[]) =>
  makeChange(
    () => askPath(paths.parameters, {tipo: 'TyCNotifica', tycNotificados: versionsOf(documents)}, done),
    'again',
    {showLoader: false},
  )

export const acceptPendingTerms = (documents: PendingLegalTerm[]) => {
  const tycAceptados = versionsOf(documents.filter(({state}) => state !== 'accepted'))
  return makeChange(
    () => askPath(paths.parameters, {tipo: 'TyCAcepta', tycAceptados}, done),
    inRecord(({TyCConComentarioLegal: known}) =>
      tycAceptados.every(({tipo, version}) =>
        known.some(term => term.tipo === tipo && term.version === version && term.status === accepted),
      ),
    ),
  )
}
