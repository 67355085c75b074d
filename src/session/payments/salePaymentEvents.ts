import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'

/* What analytics hears of every payment at a pump or a till. */

const flowOf = (isAtStation: boolean) => (isAtStation ? 'atendedor' : 'tarjeta')

export const logPaymentStart = (isAtStation: boolean) =>
  firebaseGenericTag(`inicio_dravi_${flowOf(isAtStation)}`, {id_equipo: getDeviceId()})

/** Well or badly. */
export function logPaymentEnd(isPaid: boolean, isAtStation: boolean, company = ''): void {
  const name = `pago_dravi_${flowOf(isAtStation)}_${isPaid ? 'ok' : 'nok'}`
  const place = isPaid ? {empresa: company} : {}
  const phone = {id_equipo: getDeviceId()}
  firebaseGenericTag(name, {...place, ...phone})
  FBAppEvents.tagEvent(name, isPaid && !isAtStation ? {...place, ...phone} : place)
}
