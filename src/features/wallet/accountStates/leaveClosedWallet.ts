import {closeService, openOver, openRoute} from '@/design/navigation'
import {clearWalletSession} from '@/session/keys/walletSession'
import {closedSession} from './accountStates'

/** The wallet no longer knows this phone's session: only a new one helps. */
export async function leaveClosedWallet(): Promise<void> {
  await clearWalletSession()
  closeService()
  void openOver(() => openRoute('/orvelpay/estado', closedSession))
}
