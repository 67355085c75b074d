import {replaceRoute} from '../../../design/navigation'
import {ask} from '../../../design/questions'
import {AmplitudService, courierLogScreenView} from '../../../platform/analytics'
import {getDeviceId} from '../../../platform/device'
import {userDataState} from '../../../session/appState'
import {rememberPerson} from '../../../session/perUser'
import {PaymentWaiting} from '../../payments'
import {showCourierErrorPage} from '../ResultPage'
import {returnToCourierHome} from '../shipping/returnToCourierHome'
import {fetchAdmissionDetail, startSelfAdmission, type ScannedOrder} from './admissionApi'
import {awaitAdmission} from './awaitAdmission'
import {selfAdmission} from './SelfAdmission'

const logResult = (answer: string, admitted = 0, notAdmitted = 0) =>
  AmplitudService.logEvent('respuestaEscanerOSAutoadmision', {
    respuesta_confirmacion_autoadmision: answer,
    cantidad_admisiones_ok: admitted,
    cantidad_admisiones_nok: notAdmitted,
  })

const showAdmitting = () => ask(() => <PaymentWaiting title="Estamos admitiendo tus envíos" />, 'page').close

/** Hands in all parcels of the cart, and shows which of them were taken. */
export async function confirmSelfAdmission(): Promise<void> {
  const {transactionId, pointId, orders, noteSent} = selfAdmission()
  const isSamePerson = rememberPerson()
  void AmplitudService.logEvent('confirmarAdmision')
  const {mail: email} = userDataState.current.usuario
  noteSent()
  const isStarted = await startSelfAdmission({transactionId, pointId, email, deviceId: getDeviceId(), orders})
  if (!isSamePerson()) return
  if (!isStarted) {
    await showCourierErrorPage()
    return
  }

  const stopWaiting = showAdmitting()
  const end = await awaitAdmission(transactionId)
  if (!isSamePerson()) return
  if (end === 'done') return completeAdmission(stopWaiting)
  stopWaiting()
  await showCourierErrorPage(end === 'gaveUp' ? 'Volver al inicio' : undefined)
  if (end === 'gaveUp') returnToCourierHome()
}

/** The parcels are taken by now: whoever cannot be told which is not held back for ever. */
async function completeAdmission(stopWaiting: () => void, triesLeft = 2): Promise<void> {
  const {sentIds, orders} = selfAdmission()
  const isSamePerson = rememberPerson()
  const details = await Promise.all(sentIds.map(fetchAdmissionDetail))
  if (!isSamePerson()) return
  stopWaiting()
  const failure = details.find(detail => 'message' in detail)
  if (failure) {
    void logResult(failure.message || 'Error enviando la auto admisión')
    await showCourierErrorPage(triesLeft ? undefined : 'Volver al inicio')
    return triesLeft ? completeAdmission(showAdmitting(), triesLeft - 1) : returnToCourierHome()
  }
  const known = details.filter(detail => 'admitted' in detail)
  const isIn = (list: 'admitted' | 'notAdmitted', {orderId}: ScannedOrder) =>
    known.some(detail => detail[list].includes(orderId))
  const admitted = orders.filter(order => isIn('admitted', order))
  const notAdmitted = orders.filter(order => isIn('notAdmitted', order) && !admitted.includes(order))
  replaceRoute('/nimbo/admision/resultado', {admitted, notAdmitted})
  void logResult('OK', admitted.length, notAdmitted.length)
  const name = 'Nimbo Express Auto Admisión - Instruccion buzón'
  courierLogScreenView(335, '/nimExpAutoAdm_instruccionBuzon', name, 'nimExpAutoAdm')
}
