import {showAlert} from '../../../design/dialogs'
import {replaceRoute} from '../../../design/navigation'
import {OrvelToastController} from '../../../design/toast'
import {AmplitudService} from '../../../platform/analytics'
import {showNewAlliance} from '../newAlliance'
import {loadParkingHome} from '../start/loadParkingHome'
import {deleteCar, fetchParkingUser, permitMall, renameCar, type Car, type MallAccess} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {leaveParking} from '../start/refreshParkingHome'
import {toAllianceTerms} from '../start/toAllianceTerms'
import {carAccess} from './CarAccess'

export async function closeCarDetail() {
  carAccess().dispose()
  await loadParkingHome()
}

export async function saveCarAlias({id}: Car, typed: string) {
  const alias = typed.trim()
  const isSaved =
    !!(await renameCar(id, alias)) || (await fetchCars())?.some(car => car.id === id && car.alias === alias)
  if (isSaved) {
    void AmplitudService.logEvent('guardarCambioAlias')
    await loadParkingHome()
    return OrvelToastController.show('El nombre de tu vehículo fue cambiado')
  }
  await tellCarNotSaved()
}

export const tellCarNotSaved = () =>
  showAlert({
    kind: 'error',
    title: '¡No hemos podido registrar tu auto!',
    message: 'No hemos podido registrar tu auto. Por favor, intenta nuevamente.',
    primaryLabel: 'Entendido',
  })

export async function deleteCarFlow({id, alias}: Car) {
  const answer = await deleteCar(id)
  void AmplitudService.logEvent('respuestaEliminarAutoParking', {
    descripcion_respuesta_delete_patente: answer?.user_message ?? '',
  })
  const isAccepted = answer ? answer.codigo_respuesta === 1 : (await isLinked(id)) === false
  if (!isAccepted) {
    await showAlert({
      kind: 'error',
      message: answer?.user_message || 'No hemos podido eliminar este auto. Por favor, intenta nuevamente.',
      primaryLabel: 'Entendido',
    })
    return
  }
  carAccess().expectChange(id)
  carAccess().follow(id, 'delete')
  replaceRoute('/estacionamiento/auto/eliminado', {alias})
}

/** For a change whose answer was lost: the person's cars as they are now. Nothing when nobody can say. */
async function fetchCars(): Promise<Car[] | undefined> {
  const user = await fetchParkingUser()
  return user && 'cars' in user ? user.cars : undefined
}

export const isLinked = async (plate: string) => (await fetchCars())?.some(({id}) => id === plate)

/** A mall whose terms are new to the person asks for them first. */
export function permit(plate: string, {key, status}: MallAccess, isPermitted: boolean) {
  if (status !== 'disabled') return setMallAccess(plate, key, isPermitted)
  const [alliance] = parkingHome().user?.alliances ?? []
  if (alliance) return showNewAlliance(toAllianceTerms(alliance), () => setMallAccess(plate, key, true))
}

async function setMallAccess(plate: string, key: string, isPermitted: boolean) {
  carAccess().expectChange(plate)
  if (await permitMall(plate, key, isPermitted)) carAccess().follow(plate, 'edit')
  else await leaveParking()
}
