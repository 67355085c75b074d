/*
 * Adds a card or bank account on the bank's own page and returns the new payment method, or
 * `undefined` when there is none to return. The back end first supplies the page's address, then
 * the page is shown until it reaches an ending or the user leaves. The methods known before the
 * page opened are compared with those read afterwards, and the one with a new code is the result.
 * Analytics hear of success or failure along the way.
 */
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {ask} from '@/design/questions'
import {makeChange, notMade, tellFailure, tellUnknown, type Unmade} from '@/network/change'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, resultOf, unlessRefused, type Answer} from '@/network/operation'
import {AmplitudService, FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {isSafePage} from '@/platform/pages/safePage'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {unknownList} from '@/session/userData'
import {PaymentType, type UrlType} from '@/values/enumerations'
import {map, text} from '@/values/records'
import {inMethods, lookAtMethods} from '../methods/paymentMethodChanges'
import {additions} from './additions'
import type {EnrolmentEnding} from './endings'
import {EnrolmentPage} from './EnrolmentPage'

export const enrolCard = () => enrol('tbk')

export async function enrol(kind: UrlType): Promise<PaymentMethod | undefined> {
  const {kind: money, endings, isTold} = additions[kind]
  const begin = async () => {
    // The new card is the one that was not in the earlier list, so that list must be known.
    const isUnknown = userDataState.current.formasDePago === unknownList
    // Both requests run together, and the page opens after both have ended. A list read later
    // could already contain the new card.
    const [start] = await Promise.all([startEnrolment(kind), isUnknown && fetchPaymentMethods()])
    return start
  }
  const fetched = await fetchOnPage(begin, 'Agrega una tarjeta')
  if (!fetched) return undefined
  const {answer: start} = fetched
  if (start.kind !== 'answer') return fail(kind, start)
  // Has to be read after `begin`, which may have just fetched the list, and before the bank's page
  // opens.
  const before = userDataState.current.formasDePago
  const ending = await ask<EnrolmentEnding>(
    end => <EnrolmentPage url={start.data} endings={endings()} onEnd={end} />,
    'page',
  ).answered
  if (!ending) {
    // The card may have been added already, though the bank's last page was not loaded yet.
    void fetchPaymentMethods()
    return undefined
  }
  if (ending === 'failed') return fail(kind)
  // For these methods the bank's last page is proof enough, so success is logged before the list
  // is read.
  if (isTold) tell(kind, 'OK')
  // Only the list of payment methods shows whether the card was added.
  const findAdded = (methods: PaymentMethod[]) => {
    // Without an earlier list no method can be called new. `undefined` leaves the question open,
    // while `false` below means that the method was not added.
    if (before === unknownList) return undefined
    // With `earlier` known before and `earlier` and `new` read now, the result is `new`.
    const added = methods.find(({code}) => before.every(method => method.code !== code))
    // If the user has linked an account that they had linked before, this one is the result.
    return added ?? (isTold && methods.find(method => method.kind === money)) ?? false
  }
  // Nothing is sent here, because the bank's page has already made the change. The request
  // therefore counts as lost, and the list of payment methods has to settle the result.
  const end = await makeChange<PaymentMethod, PaymentMethod[]>(async () => ({kind: 'lost'}), inMethods(findAdded))
  if (end.kind === 'lost') {
    await tellUnknown(end, {whether: 'tu tarjeta quedó vinculada', next: lookAtMethods})
  } else if (end.kind === 'refused') return isTold ? undefined : fail(kind, end)
  else if (!isTold) tell(kind, 'OK')
  return resultOf(end)
}

/** Requests the address of the bank's page. */
function startEnrolment(kind: UrlType): Promise<Answer<string>> {
  firebaseGenericTag('inscripcion_tbk_inicio')
  const {kind: money, addressKey} = additions[kind]
  const {peopleBase, list} = moduleEndpoints('prod').paymentMethods
  // Throws for an address that may not be opened, so that `enrol` gets no answer to show as a
  // page.
  const readAddress = (data: unknown) => {
    const url = text(map(data)[addressKey])
    if (!isSafePage(url)) throw new Error('This is no page of a bank')
    return url
  }
  return askPath(list, {tipoFormaPago: PaymentType[money]}, readAddress, {baseUrl: peopleBase, accepts: unlessRefused})
}

/**
 * The same outcome goes out in two forms: for `tbk`, "OK" as a property of the event, and
 * `inscripcion_tbk_ok` as a tag.
 */
function tell(kind: UrlType, outcome: 'OK' | 'NOK') {
  const {event, result, tag} = additions[kind]
  AmplitudService.logEvent(event, {[result]: outcome})
  firebaseGenericTag(`${tag}_${outcome.toLowerCase()}`)
  FBAppEvents.tagEvent(`${tag}_${outcome.toLowerCase()}`)
}

/**
 * Without an answer, as when the bank itself reports the failure, the change counts as not made.
 * Resolves to `undefined`, so that `enrol` can return it directly.
 */
async function fail(kind: UrlType, answer: Unmade = notMade): Promise<undefined> {
  tell(kind, 'NOK')
  await tellFailure(answer, {
    title: 'Ouch! algo no funcionó',
    message: 'Tuvimos un problema al intentar vincular tu tarjeta, ¿Quieres volver a intentar?',
  })
}
