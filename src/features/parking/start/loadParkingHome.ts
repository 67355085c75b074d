import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {currentPageName} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {preferences} from '@/platform/preferences'
import {openCarDetail} from '../cars/openCarDetail'
import {showNewAlliance} from '../newAlliance'
import {openParkingScreen} from '../openParkingScreen'
import {parkingHome} from '../ParkingHome'
import {tellNoAnswer} from './leaveParking'
import {toAllianceTerms} from './toAllianceTerms'

export type ParkingStart = {
  /** `movements` is the second tab of parking's home. */
  target?: 'home' | 'movements' | 'car' | 'debts'
  /** Plate of the car that `target: 'car'` opens. */
  carId?: string
}

/** Opens parking, or returns to its home. Known data is shown at once and refreshed in the background. */
export async function loadParkingHome({target = 'home', carId = ''}: ParkingStart = {}): Promise<void> {
  const home = parkingHome()
  const loading = home.account.load()
  home.showTab(target === 'movements' ? 'movements' : 'cars')
  if (home.user && (target === 'home' || target === 'movements')) {
    openParkingScreen('home')
    await refreshParkingHome(loading)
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

/** Updates parking's home. If there are new terms, it opens them: until the user accepts them, it lacks their data. */
export async function refreshParkingHome(loading = parkingHome().account.load()): Promise<void> {
  const page = pageInFront()
  await loading
  // The user may have opened the map meanwhile.
  if (!newTerms() || !(await page.isBackInFront())) return
  const terms = newTerms()
  if (terms) openParkingScreen('newcomer', terms)
}

function newTerms() {
  const {value} = parkingHome().account
  return value && 'terms' in value ? value : undefined
}

/** Offers a new partner's terms once per installation. */
async function offerAlliance() {
  const [alliance] = parkingHome().user?.alliances ?? []
  if (!alliance || (await preferences.read('privacyDialogShown')) === 'true') return
  // The user may have opened the map or a car meanwhile.
  if (currentPageName() !== '/estacionamiento') return
  void showNewAlliance(toAllianceTerms(alliance))
  await markPrivacyDialogShown()
}

const markPrivacyDialogShown = () => preferences.write('privacyDialogShown', 'true')
