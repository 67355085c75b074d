import {showAlert, showMessage} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {openPage} from '@/design/pageHandle'
import {AmplitudService, FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {preferences} from '@/platform/preferences'
import {userDataState} from '@/session/appState'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {rememberPerson} from '@/session/perUser'
import {appRemoteSettings} from '@/session/remoteSettings'
import {orderHomePromotions} from '@/features/home'
import {logScanResult} from '@/features/scanner'
import {FuelCheckout} from '../checkout/FuelCheckout'
import {attendedSale, fuelCompany} from '../checkout/fuelSales'
import {openCheckout} from '../checkout/openCheckout'
import {logAttended, logStep} from '../fuelEvents'
import {isOwnRefuelling, isOccupied} from '../selfService/ownRefuelling'
import {askToAddCard} from './NoPaymentMethodSheet'
import {fillsTank, waitsForPayment, type PumpStatus} from './pumpRecords'
import {PumpVisit} from './PumpVisit'
import {showProblem} from './scanProblems'

export const onboardingSeen = 'showQemixOnboarding'

/** Handles a pump's code. The pump's response decides which flow follows. */
export async function startFuelFromPumpCode(code: string, scannedAt: number): Promise<void> {
  const askedAt = Date.now()
  if (hasNoPaymentMethod() && !userDataState.current.pagoAtendedor && !(await askToAddCard())) return
  const isSamePerson = rememberPerson()
  // Adding a card takes minutes, which the user spends at the pump.
  const visit = new PumpVisit(code, scannedAt + (Date.now() - askedAt))
  const fetched = await fetchOnPage(() => visit.enrol(), 'Carga de combustible')
  if (!fetched || !isSamePerson()) return visit.leave()
  const {answer: isEnrolled} = fetched
  // An earlier visit or checkout stays as it is until the pump accepts the user.
  if (!isEnrolled || !visit.status) return tellRefusal(visit)
  if (visit.status.tipoOrigen === 'COMBUSTIBLE_AUTOSERVICIO') return openSelfService(visit, visit.status)
  followRefuelling(visit)
}

async function tellRefusal(visit: PumpVisit) {
  if (visit.isRefused) void visit.enrolOnceMore()
  else visit.leave()
  if (!visit.refusal) await showAlert({kind: 'error', message: 'Error al obtener datos', primaryLabel: 'Aceptar'})
  await showProblem(visit.refusal)
}

async function openSelfService(visit: PumpVisit, {idEstado, idTransaccion, esAjustable}: PumpStatus) {
  // A self-service pump sends no further frames.
  visit.leave()
  logScanResult('Combustible Autoservicio')
  if (isOccupied(idEstado)) {
    if (await isOwnRefuelling(idTransaccion)) return openRoute('/combustible/listo', {id: idTransaccion})
    await showMessage({
      title: '¡Surtidor ocupado!',
      message: 'El surtidor se encuentra ocupado realizando otra carga.',
      primaryLabel: 'Entendido',
    })
    return
  }
  const isKnown = (await preferences.read(onboardingSeen)) === 'false'
  const step = isKnown || !esAjustable ? 'product' : 'onboarding'
  logStep('selfService', step)
  const page = openPage(step === 'product' ? '/combustible/producto' : '/combustible/autoservicio', {visit})
  void page.gone.then(visit.close)
}

/** Follows the pump until its sale waits for the payment. */
function followRefuelling(visit: PumpVisit) {
  let wasRefuelling = false
  let isOver = false
  const look = () => {
    const {status} = visit
    if (!status || isOver) return
    if (status.idEstado === fillsTank && !wasRefuelling) {
      wasRefuelling = true
      firebaseGenericTag('visualizacion_numerales', {id_equipo: getDeviceId(), cod_eds: String(status.idEstacion)})
      FBAppEvents.tagEvent('visualizacion_numerales')
    }
    if (status.idEstado !== waitsForPayment) return
    isOver = true
    visit.leave()
  }
  logStep('attended', 'refuelling')
  logScanResult('Combustible Asistido')
  // Closed by the user, or from elsewhere, for example by a push message.
  void openPage('/sale', {visit}).gone.then(visit.close)
  logRefuelScreen(visit)
  visit.follow(look)
  look()
}

function logRefuelScreen({status}: PumpVisit) {
  AmplitudService.logEvent('pantallaNumerales', {
    monto_inicial: status?.monto ?? 0,
    cta_cupon_regalo_numerales: appRemoteSettings.couponButtonText,
    promociones_array: orderHomePromotions().map(({TituloPromocion, codigoPromocion}) => ({
      titulo: TituloPromocion,
      codigo_promocion: codigoPromocion,
    })),
    codigo_sitio: String(status?.idEstacion ?? ''),
  })
}

/** Replaces the pump's page with the checkout when the refuelling has ended. */
export function askForPayment(visit: PumpVisit, status: PumpStatus): void {
  openCheckout(new FuelCheckout(attendedSale(status), {visit}), {replaces: true})
  logAttended('pantallaCheckoutCombAsi', {monto_final: status.monto})
  firebaseGenericTag('pago_resumendecompra_visualización', {
    tipo_origen: status.tipoOrigen,
    id_empresa: fuelCompany,
  })
}
