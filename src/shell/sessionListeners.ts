import {hearOfSales} from '@/features/fuel'
import {fetchScanner} from '@/features/scanner'
import {prepareStationsMap} from '@/features/stations'
import {walletHome} from '@/features/wallet/routes'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import type {UserData} from '@/session/userData'
import {whenIdle} from '@/values/pause'
import {fetchLikelyPages} from './fetchAhead'
import {announceToken} from './push'

type SessionListener = {name: string; start: (user: UserData) => unknown}

/**
 * What features prepare each time a signed-in person reaches home, in this order. Keys, device and addresses need no
 * handing over: features read them from the rooms below.
 */
const sessionListeners: SessionListener[] = [
  {
    name: 'PinLibrary',
    start({versionSesionOrvelPay}) {
      if (versionSesionOrvelPay !== null) WalletSessionCredentials.sessionVersion = versionSesionOrvelPay
    },
  },
  {
    name: 'WalletModule',
    // Its screens are there when the PIN has been typed.
    start: ({usuario}) => usuario.estadoBilletera !== 'none' && walletHome.fetch(),
  },
  {
    name: 'PushToken',
    start: () => whenIdle().then(announceToken),
  },
  {
    name: 'OrvelMapModule',
    // The page that people open most is there with the first tap.
    start: () => whenIdle().then(prepareStationsMap),
  },
  {name: 'Scanner', start: () => whenIdle().then(fetchScanner)},
  {name: 'OpenSales', start: hearOfSales},
  {name: 'LikelyPages', start: fetchLikelyPages},
]

/** Nobody waits for a feature, and none that fails stops the next. */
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
