import {closeService, openOver, openRoute} from '@/design/navigation'
import {clearWalletSession} from '@/session/keys/sessionKeys'
import {closedSession} from './accountStates'

/** Closes the wallet after its session has ended, and offers to open a new one. */
export async function leaveClosedWallet(): Promise<void> {
  await clearWalletSession()
  closeService()
  void openOver(() => openRoute('/orvelpay/estado', closedSession))
}
