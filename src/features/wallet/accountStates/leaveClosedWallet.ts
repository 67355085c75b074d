import {openRoute} from '../../../design/navigation'
import {returnHome} from '../../../session/home'
import {clearWalletSession} from '../../../session/keys/walletSession'
import {closedSession} from './accountStates'

/** The wallet no longer knows this phone's session: only a new one helps. */
export async function leaveClosedWallet(): Promise<void> {
  await clearWalletSession()
  void returnHome()
  openRoute('/orvelpay/estado', closedSession)
}
