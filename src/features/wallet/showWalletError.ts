import {showOperationFailed} from './accountStates/failurePages'
import {returnToWalletHome} from './WalletStore'

/** Tells the user why an operation has failed, or that its result is unknown, and returns to the wallet's home. */
export async function showWalletError(title: string, message = '', {isUnclear = false} = {}): Promise<void> {
  await showOperationFailed({title, message, isUnclear, primaryLabel: 'Ir a inicio'})
  returnToWalletHome()
}
