/*
 * Carries out the user's changes to a car: renaming, deleting and permitting malls. Each sends its
 * request first and acts on the kind of answer, since a lost response leaves open whether the
 * change was made. Deletions and permissions then continue in the shared carAccess() state, which
 * follows the malls while a page displays it.
 */
import {pageInFront} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {notMade, tellUnknown, tellUnmade, type Unmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {showNewAlliance} from '../newAlliance'
import {loadParkingHome} from '../start/loadParkingHome'
import type {Car, MallAccess} from '../parkingApi'
import {deleteCar, permitMall, renameCar} from '../parkingChanges'
import {parkingHome} from '../ParkingHome'
import {nameOfCar} from '../parkingParts'
import {leaveParking} from '../start/leaveParking'
import {toAllianceTerms} from '../start/toAllianceTerms'
import {carAccess} from './CarAccess'

export async function closeCarDetail() {
  carAccess().dispose()
  await loadParkingHome()
}

export async function saveCarAlias({id}: Car, typed: string) {
  // Taken before the request, so that it stands for the page from which the user saved.
  const page = pageInFront()
  const answer = await renameCar(id, typed.trim())
  if (answer.kind !== 'answer') return tellCarNotSaved(answer, 'el nombre de tu vehículo cambió')
  AmplitudService.logEvent('guardarCambioAlias')
  // Updates the local state even if the user has left the page meanwhile. The toast and the reload
  // are skipped in that case.
  parkingHome().renameCar(id, typed.trim())
  if (!(await page.isBackInFront())) return
  // Started before the toast and awaited after it, so the message does not wait for the reload.
  const loading = loadParkingHome()
  OrvelToastController.show('El nombre de tu vehículo fue cambiado')
  await loading
}

export const tellCarNotSaved = (answer: Unmade, whether: string) =>
  tellUnmade(answer, {
    title: '¡No hemos podido registrar tu auto!',
    message: 'No hemos podido registrar tu auto. Por favor, intenta nuevamente.',
    whether,
    next: 'Puedes intentarlo otra vez.',
  })

export async function deleteCarFlow(car: Car) {
  const {id} = car
  const page = pageInFront()
  const answer = await deleteCar(id)
  const message = answer.kind === 'answer' ? answer.data.user_message : ''
  AmplitudService.logEvent('respuestaEliminarAutoParking', {descripcion_respuesta_delete_patente: message})
  // An answer alone is no success: any code but 1 counts as not made and passes on the back end's
  // message.
  if (answer.kind !== 'answer' || answer.data.codigo_respuesta !== 1) {
    return tellUnmade(answer.kind === 'answer' ? {...notMade, message} : answer, {
      title: '',
      message: 'No hemos podido eliminar este auto. Por favor, intenta nuevamente.',
      whether: 'tu auto se eliminó',
      next: 'Puedes intentarlo otra vez.',
    })
  }
  // The request to the malls starts before the result page opens, since that page reads the same
  // shared state.
  carAccess().ask(id, 'delete')
  page.replace('/estacionamiento/auto/eliminado', {plate: id, name: nameOfCar(car)})
}

/** Changes a mall's permission. If its terms are not accepted yet, on any phone, the user is asked for them first. */
export function permit(plate: string, {key, status}: MallAccess, isPermitted: boolean) {
  const [alliance] = parkingHome().user?.alliances ?? []
  // The terms matter for a 'disabled' mall, whose switch is off, so accepting them means granting
  // the permission. Without an alliance there are no terms to show and the change is sent
  // directly.
  if (status !== 'disabled' || !alliance) return setMallAccess(plate, key, isPermitted)
  return showNewAlliance(toAllianceTerms(alliance), () => setMallAccess(plate, key, true))
}

async function setMallAccess(plate: string, key: string, isPermitted: boolean) {
  // Announced before the request is sent, so the shared state knows of the change while the answer
  // is pending.
  carAccess().expectChange(plate)
  const answer = await permitMall(plate, key, isPermitted)
  // If the car no longer exists, its page says so.
  if (answer.kind === 'refused') return parkingHome().findCar(plate) && leaveParking()
  // After a lost response, polling shows whether the change was made.
  carAccess().follow(plate, 'edit')
  // The user is told as well, although the entry is already being followed, because the outcome
  // may take minutes to appear.
  if (answer.kind === 'lost') {
    await tellUnknown(answer, {whether: 'el permiso cambió', next: 'Míralo aquí en unos minutos.'})
  }
}
