import {showOperationFailed} from './accountStates/failurePages'
import {returnToWalletHome} from './WalletStore'

/** Tells why something in the wallet has failed for good, or that nobody knows; the way on leads to its home. */
export async function showWalletError(title: string, message = '', {isUnclear = false} = {}): Promise<void> {
  await showOperationFailed({title, message, isUnclear, primaryLabel: 'Ir a inicio'})
  returnToWalletHome()
}
