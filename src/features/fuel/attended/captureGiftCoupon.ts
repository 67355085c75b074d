import {OrvelToastController} from '@/design/toast'
import {makeChange, unknownText} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {PromoState} from '@/values/enumerations'
import {optional, record, text} from '@/values/records'
import type {PumpVisit} from '../pump/PumpVisit'

const readMessage = optional(record({user_message_app: optional(text)}))

const notKnown = {whether: 'tu cupón se guardó', next: 'Tócalo otra vez.'}

/** Takes the gift coupon of a refuelling. After a failure the user can try again. */
export async function captureGiftCoupon(visit: PumpVisit): Promise<void> {
  if (visit.gift !== 'init') return
  const site = String(visit.status?.idEstacion ?? '')
  firebaseGenericTag('tap_ctaCoupon', {funnel_nombre: 'comAsiTx', eds_id: site})
  visit.setGift('busy')
  const call = {baseUrl: AppConfig.endpoints.orchestrationBase, timeout: 120, mayLackCode: true}
  const capture = () => askPath(paths.couponNumerals, {evento_id: visit.eventId}, readMessage, call)
  // Idempotent: each refuelling has one coupon.
  const answer = await makeChange(capture, 'again', {showLoader: false})
  const isCaught = answer.kind === 'answer'
  const state = isCaught ? 'done' : 'init'
  visit.setGift(state)
  if (isCaught) void refreshCampaigns()
  if (answer.kind !== 'lost')
    AmplitudService.logEvent('seleccionCuponNumerales', {id_estado_canje: PromoState[state], codigo_sitio: site})
  const usual = isCaught ? '¡Cupón guardado!' : 'No fue posible guardar el cupón'
  const told = isCaught
    ? answer.data
    : answer.kind === 'refused'
      ? readMessage(answer.details.data)
      : {user_message_app: unknownText(notKnown, answer.message)}
  const message = told?.user_message_app ?? usual
  OrvelToastController.show(message, isCaught ? 'success' : 'error', 3)
}
