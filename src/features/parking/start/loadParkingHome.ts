import {currentPageName} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import {log} from '../../../platform/log'
import {preferences} from '../../../platform/preferences'
import {fetchPaymentMethods} from '../../../session/payments/fetchPaymentMethods'
import {openCarDetail} from '../cars/openCarDetail'
import {showNewAlliance} from '../newAlliance'
import {openParkingScreen} from '../openParkingScreen'
import {fetchParkingDebts, fetchParkingUser, type ParkingUser} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {leaveParking, refreshStays} from './refreshParkingHome'
import {toAllianceTerms} from './toAllianceTerms'

export type ParkingStart = {
  /** What opens when everything is there. */
  target?: 'home' | 'car' | 'debts'
  /** The plate of that car. */
  carId?: string
  /** Brings the open parking screens up to date and opens nothing. */
  refreshOnly?: boolean
}

/** Every way into parking: loads what the person has there, and then opens what they came for. */
export async function loadParkingHome({target = 'home', carId = '', refreshOnly}: ParkingStart = {}): Promise<void> {
  const home = parkingHome()
  const from = currentPageName()
  const stopWaiting = showWaiting()
  const [hasPaymentMethods, user, debts] = await Promise.all([
    fetchPaymentMethods(),
    fetchParkingUser(),
    fetchParkingDebts(),
  ])
  stopWaiting()
  // A session that has ended meanwhile leads elsewhere.
  if (currentPageName() !== from) return
  if (!hasPaymentMethods || !user) return leaveParking()
  home.setDebts(debts)
  log.debug(`After getUserDebt: hasDebt = ${home.hasDebt}`)
  if ('terms' in user) return openParkingScreen('newcomer', user)
  home.setUser(user)
  if (refreshOnly) return refreshStays()

  if (target === 'car') {
    const stopWaiting = showWaiting()
    await refreshStays()
    stopWaiting()
    if (currentPageName() !== from) return
    home.selectCar(carId)
    if (home.selectedCar) return openCarDetail(home.selectedCar)
  }
  openParkingScreen(target === 'debts' && home.debts.length ? 'debts' : 'home')
  await refreshStays()
  await offerAlliance(user)
}

/** Tells of a new partner, once for as long as the app is installed. */
async function offerAlliance({alliances: [alliance]}: ParkingUser) {
  // They may have gone on to the map or a car meanwhile.
  if (!alliance || currentPageName() !== '/estacionamiento') return
  if ((await preferences.read('privacyDialogShown')) === 'true') return
  void showNewAlliance(toAllianceTerms(alliance))
  await markPrivacyDialogShown()
}

const markPrivacyDialogShown = () => preferences.write('privacyDialogShown', 'true')
