import {showAlert} from '../../../design/dialogs'
import {showWaiting} from '../../../design/waiting'
import {leaveService} from '../../../session/home'
import {fetchActiveStays, fetchParkingDebts, fetchParkingUser} from '../parkingApi'
import {parkingHome} from '../ParkingHome'

/** Brings what the person has in parking up to date, while they look at it. */
export async function refreshParkingHome(): Promise<void> {
  const home = parkingHome()
  const stopWaiting = showWaiting()
  home.setDebts(await fetchParkingDebts())
  const user = await fetchParkingUser()
  stopWaiting()
  if (user && 'cars' in user) {
    home.setUser(user)
    // Home draws its bars meanwhile.
    void refreshStays()
    return
  }
  void showAlert({
    kind: 'error',
    message: 'No hemos podido actualizar tu información. Por favor, intenta nuevamente.',
    primaryLabel: 'Entendido',
  })
}

export async function refreshStays(): Promise<void> {
  const home = parkingHome()
  if (home.user?.cars.some(({isParked}) => isParked)) home.setStays(await fetchActiveStays())
}

/** Parking can't go on without an answer. */
export async function leaveParking(): Promise<void> {
  await showAlert({
    kind: 'error',
    title: 'Ups ¡Hemos tenido un problema!',
    message: 'Hemos tenido un error inesperado. Intentaremos cargar nuevamente la página',
    primaryLabel: 'Entendido',
  })
  await leaveService()
}
