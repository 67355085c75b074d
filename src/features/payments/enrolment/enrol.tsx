import {showAlert} from '../../../design/dialogs'
import {ask} from '../../../design/questions'
import {signedJsonPost} from '../../../network/apiClient'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {AmplitudService, FBAppEvents, firebaseGenericTag} from '../../../platform/analytics'
import {isSafePage} from '../../../platform/pages/safePage'
import {userDataState} from '../../../session/appState'
import {fetchPaymentMethods} from '../../../session/payments/fetchPaymentMethods'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {PaymentType, type UrlType} from '../../../values/enumerations'
import {loadPaymentMethods} from '../methods/paymentMethodChanges'
import {endingsOf, type EnrolmentEnding} from './endings'
import {EnrolmentPage} from './EnrolmentPage'

export const enrolCard = () => enrol('tbk')
export const enrolStateBankAccount = () => enrol('bes')

const kinds = {
  tbk: {
    type: PaymentType.oneclick,
    addressKey: 'transbankUrl',
    event: 'finInscripcionTarjetaTBK',
    result: 'respuesta_inscripcion_tarjeta_TBK',
    tag: 'inscripcion_tbk',
  },
  bes: {
    type: PaymentType.bes,
    addressKey: 'URLBes',
    event: 'finInscripcionTarjetaBE',
    result: 'respuesta_inscripcion_tarjeta_BE',
    tag: 'inscripcion_bes',
  },
}

async function enrol(kind: UrlType): Promise<PaymentMethod | undefined> {
  const url = await startEnrolment(kind)
  if (!url) return fail(kind)
  const known = new Set(userDataState.current.formasDePago.map(({code}) => code))
  const ending = await ask<EnrolmentEnding>(
    end => <EnrolmentPage url={url} endings={endingsOf(kind)} onEnd={end} />,
    'page',
  ).answered
  if (!ending) {
    // The bank may have been done, and only its last page on the way.
    void fetchPaymentMethods()
    return undefined
  }
  if (ending === 'failed') return fail(kind)
  // The state's bank says itself that all is well; a card that was refused ends on the same page as one that was taken.
  const isSure = kind === 'bes'
  if (isSure) tell(kind, 'OK')
  if (!(await loadPaymentMethods())) return undefined
  const methods = userDataState.current.formasDePago
  const added = methods.find(({code}) => !known.has(code))
  // Who has linked the same account again means that one.
  if (isSure) return added ?? methods.find(method => method.kind === 'bes')
  if (!added) return fail(kind)
  tell(kind, 'OK')
  return added
}

/** Gives the address of the bank's page. */
async function startEnrolment(kind: UrlType): Promise<string | undefined> {
  firebaseGenericTag('inscripcion_tbk_inicio')
  const {type, addressKey} = kinds[kind]
  const {peopleBase, list} = moduleEndpoints('prod').paymentMethods
  const answer = await signedJsonPost({baseUrl: peopleBase, showLoader: true}, list, {tipoFormaPago: type})
  const {[addressKey]: url} = (answer.jsonResponse.data ?? {}) as Record<string, unknown>
  return !answer.hasError && typeof url === 'string' && isSafePage(url) ? url : undefined
}

function tell(kind: UrlType, outcome: 'OK' | 'NOK') {
  const {event, result, tag} = kinds[kind]
  void AmplitudService.logEvent(event, {[result]: outcome})
  firebaseGenericTag(`${tag}_${outcome.toLowerCase()}`)
  void FBAppEvents.tagEvent(`${tag}_${outcome.toLowerCase()}`)
}

async function fail(kind: UrlType): Promise<undefined> {
  tell(kind, 'NOK')
  await showAlert({
    kind: 'error',
    title: 'Ouch! algo no funcionó',
    message: 'Tuvimos un problema al intentar vincular tu tarjeta, ¿Quieres volver a intentar?',
    primaryLabel: 'Entendido',
  })
}
