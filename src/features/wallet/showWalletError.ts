import {showOperationFailed} from './accountStates/failurePages'
import {returnToWalletHome} from './WalletStore'

/** Tells why something in the wallet has failed for good; the way on leads to its home. */
export async function showWalletError(title: string, message = ''): Promise<void> {
  await showOperationFailed({title, message, primaryLabel: 'Ir a inicio'})
  returnToWalletHome()
}
