import {reportSaleResults} from '@/features/fuel'
import {fetchScanner} from '@/features/scanner'
import {prepareStationsMap} from '@/features/stations'
import {walletHome} from '@/features/wallet/routes'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {noteWalletState} from '@/session/paymentMethods/fetchPaymentMethods'
import type {UserData} from '@/session/userData'
import {whenIdle} from '@/values/pause'
import {fetchLikelyPages} from './fetchAhead'
import {registerPushToken} from './push'

type SessionListener = {name: string; start: (user: UserData) => unknown}

/** What features prepare each time the user reaches home, in this order. */
const sessionListeners: SessionListener[] = [
  {
    name: 'WalletModule',
    // The wallet's code is loaded while the user types the PIN.
    start: ({usuario}) => usuario.estadoBilletera !== 'none' && walletHome.fetch(),
  },
  {
    name: 'WalletState',
    // The first checkout shows the wallet at once, before it has requested the state again.
    start: ({formasDePago}) => noteWalletState(formasDePago),
  },
  {
    name: 'PushToken',
    start: () => whenIdle().then(registerPushToken),
  },
  {
    name: 'OrvelMapModule',
    // Loads the code of the page that is opened most.
    start: () => whenIdle().then(prepareStationsMap),
  },
  {name: 'Scanner', start: () => whenIdle().then(fetchScanner)},
  {name: 'OpenSales', start: reportSaleResults},
  {name: 'LikelyPages', start: fetchLikelyPages},
]

/** Runs all of them without waiting. One that fails does not stop the others. */
export function notifySessionListeners(listeners = sessionListeners): void {
  for (const {name, start} of listeners) {
    const complain = (error: unknown) => log.error(`[${name}] initialization error`, error)
    try {
      Promise.resolve(start(userDataState.current)).catch(complain)
    } catch (error) {
      complain(error)
    }
  }
}
