import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {currentPageName} from '@/design/navigation'
import {preferences} from '@/platform/preferences'
import {openCarDetail} from '../cars/openCarDetail'
import {showNewAlliance} from '../newAlliance'
import {openParkingScreen} from '../openParkingScreen'
import {parkingHome} from '../ParkingHome'
import {tellNoAnswer} from './leaveParking'
import {toAllianceTerms} from './toAllianceTerms'

export type ParkingStart = {
  /** `movements` are the home's other tab. */
  target?: 'home' | 'movements' | 'car' | 'debts'
  /** The plate of that car. */
  carId?: string
}

/** Every way into parking and back to its home. What is known is shown at once, and brought up to date behind it. */
export async function loadParkingHome({target = 'home', carId = ''}: ParkingStart = {}): Promise<void> {
  const home = parkingHome()
  const loading = home.account.load()
  home.showTab(target === 'movements' ? 'movements' : 'cars')
  if (home.user && (target === 'home' || target === 'movements')) {
    openParkingScreen('home')
    await loading
    return offerAlliance()
  }
  const fetched = await fetchOnPage(() => loading, 'Parking digital')
  if (!fetched) return
  const {value} = home.account
  if (!fetched.answer || !value) return void tellNoAnswer()
  if ('terms' in value) return openParkingScreen('newcomer', value)
  const car = target === 'car' && home.findCar(carId)
  if (car) return openCarDetail(car)
  openParkingScreen(target === 'debts' && home.hasDebts ? 'debts' : 'home')
  await offerAlliance()
}

/** Tells of a new partner, once for as long as the app is installed. */
async function offerAlliance() {
  const [alliance] = parkingHome().user?.alliances ?? []
  if (!alliance || (await preferences.read('privacyDialogShown')) === 'true') return
  // They may have gone on to the map or a car meanwhile.
  if (currentPageName() !== '/estacionamiento') return
  void showNewAlliance(toAllianceTerms(alliance))
  await markPrivacyDialogShown()
}

const markPrivacyDialogShown = () => preferences.write('privacyDialogShown', 'true')
