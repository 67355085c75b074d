/*
 * Sends the scanned orders of a cart for admission, follows the admission under a waiting page and
 * ends on the result page, an error page or a notice that the outcome is unknown.
 * `confirmSelfAdmission` drives this: it starts the admission, polls through `awaitAdmission` and
 * fetches the details once polling says "done". `completeAdmission` then sorts the orders by those
 * details. The cart is the shared state: its `sentIds` and `sentOrders` decide what is asked for
 * and shown.
 */
import {coverPage} from '@/design/loading/coverPage'
import {replaceRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {isSignedOutOrCancelled} from '@/network/change'
import {AmplitudService, courierLogScreenView} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {PaymentWaiting} from '@/features/payments'
import {showCourierErrorPage, showResult} from '../ResultPage'
import {returnToCourierHome} from '../shipping/returnToCourierHome'
import {fetchAdmissionDetail, startSelfAdmission, type ScannedOrder} from './admissionApi'
import {awaitAdmission} from './awaitAdmission'
import type {SelfAdmission} from './SelfAdmission'

const logResult = (answer: string, admitted = 0, notAdmitted = 0) =>
  AmplitudService.logEvent('respuestaEscanerOSAutoadmision', {
    respuesta_confirmacion_autoadmision: answer,
    cantidad_admisiones_ok: admitted,
    cantidad_admisiones_nok: notAdmitted,
  })

/**
 * Covers the cart while the admission runs. If the user is on another page at its end, the result waits until they
 * return.
 */
const whileAdmitting = <Outcome,>(run: () => Promise<Outcome>) =>
  coverPage(() => <PaymentWaiting title="Estamos admitiendo tus envíos" />, run)

/** Admits all parcels of the cart, and shows which were accepted. */
export async function confirmSelfAdmission(cart: SelfAdmission): Promise<void> {
  const {transactionId, pointId, orders, noteSent} = cart
  AmplitudService.logEvent('confirmarAdmision')
  const {mail: email} = userDataState.current.usuario
  // Taken before the request, since another page may be in front once the response arrives.
  const page = pageInFront()
  const start = await startSelfAdmission({transactionId, pointId, email, deviceId: getDeviceId(), orders})
  // A lost response counts as sent, because the request may still have arrived. This has to
  // precede the returns below, or the cart would forget the attempt.
  if (start.kind !== 'refused') noteSent()
  // A link may have opened another page meanwhile.
  if (isSignedOutOrCancelled(start) || !(await page.isBackInFront())) return
  if (start.kind === 'lost') return tellUnknown()
  if (start.kind === 'refused') {
    await showCourierErrorPage(start.message)
    return
  }

  const admitting = await whileAdmitting(async () => {
    const end = await awaitAdmission(transactionId)
    // Details come back as an array and the other ends as strings, which is how the code below
    // tells them apart.
    return end === 'done' ? fetchDetails(cart) : end
  })
  if (!admitting) return
  const {outcome} = admitting
  if (outcome === 'gaveUp') await tellUnknown()
  else if (outcome === 'failed') await showCourierErrorPage()
  else await completeAdmission(cart, outcome)
}

const fetchDetails = ({sentIds}: SelfAdmission) => Promise.all(sentIds.map(fetchAdmissionDetail))

/** Tells that the result is unknown. Confirming the same cart again shows it, and admits nothing twice. */
async function tellUnknown(): Promise<void> {
  const choice = await showResult({
    icon: 'img_time_watch.svg',
    title: 'No pudimos saber si tus envíos fueron admitidos',
    text: 'Confírmalos otra vez antes de dejarlos en el buzón.',
    primary: 'Volver a intentar',
    secondary: 'Volver al inicio',
  })
  if (choice === 'secondary') returnToCourierHome()
}

/**
 * One failed detail holds back the whole result. Starting with `triesLeft` at 2, the first and
 * second failures show the error page and fetch again; the third finds 0 and reports the outcome
 * as unknown. Only the details are fetched again, so no retry starts another admission.
 */
async function completeAdmission(
  cart: SelfAdmission,
  details: Awaited<ReturnType<typeof fetchDetails>>,
  triesLeft = 2,
): Promise<void> {
  // Looks for the key and not its value, as a failure may carry an empty message.
  const failure = details.find(detail => 'message' in detail)
  if (failure) {
    logResult(failure.message || 'Error enviando la auto admisión')
    if (!triesLeft) return tellUnknown()
    await showCourierErrorPage(failure.message)
    const asked = await whileAdmitting(() => fetchDetails(cart))
    return asked && completeAdmission(cart, asked.outcome, triesLeft - 1)
  }
  const {sentOrders, orders} = cart
  const known = details.filter(detail => 'admitted' in detail)
  const isIn = (list: 'admitted' | 'notAdmitted', {orderId}: ScannedOrder) =>
    known.some(detail => detail[list].includes(orderId))
  // A parcel that was removed from the cart after a lost response may have been admitted, too.
  const admitted = sentOrders.filter(order => isIn('admitted', order))
  // An order found in both lists counts as admitted: with A admitted and A and B refused, only B
  // stays here. `includes` compares objects, so both cart lists must share the same order objects.
  const notAdmitted = orders.filter(order => isIn('notAdmitted', order) && !admitted.includes(order))
  replaceRoute('/nimbo/admision/resultado', {admitted, notAdmitted})
  logResult('OK', admitted.length, notAdmitted.length)
  const name = 'Nimbo Express Auto Admisión - Instruccion buzón'
  courierLogScreenView(335, '/nimExpAutoAdm_instruccionBuzon', name, 'nimExpAutoAdm')
}
