import {FBAppEvents, firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'

/* Analytics events of payments at pumps and tills. */

const flowOf = (isAtStation: boolean) => (isAtStation ? 'atendedor' : 'tarjeta')

export const logPaymentStart = (isAtStation: boolean) =>
  firebaseGenericTag(`inicio_dravi_${flowOf(isAtStation)}`, {id_equipo: getDeviceId()})

export function logPaymentEnd(isPaid: boolean, isAtStation: boolean, company = ''): void {
  const name = `pago_dravi_${flowOf(isAtStation)}_${isPaid ? 'ok' : 'nok'}`
  const place: TagParameters = isPaid ? {empresa: company} : {}
  const phone = {id_equipo: getDeviceId()}
  firebaseGenericTag(name, {...place, ...phone})
  FBAppEvents.tagEvent(name, isPaid && !isAtStation ? {...place, ...phone} : place)
}
