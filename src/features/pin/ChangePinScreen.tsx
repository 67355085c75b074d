import {closeRoute} from '@/design/navigation'
import {useBusyGuard} from '@/design/useBusyGuard'
import {isIdentityCheckPending, isWalletSessionStored} from '@/session/keys/walletSession'
import {recoverSession, renewPin} from './newPin'
import {NewPinIntro} from './newPinPages'
import {openPinPage} from './PinPage'
import {pinPrompt} from './typing'

export function ChangePinScreen() {
  const change = useBusyGuard(async () => {
    if (await changePin()) closeRoute()
  })
  return <NewPinIntro onContinue={change} onClose={closeRoute} />
}

/**
 * Asks for the present PIN first, unless the wallet's session is closed. Returns whether there is nothing left to do here,
 * also when the user has left while their identity is still being checked.
 */
async function changePin(): Promise<boolean> {
  const known = (await isWalletSessionStored()) ? await openPinPage(pinPrompt) : undefined
  if (known?.pinStatus === 'cancel') return false
  // The user had forgotten the old PIN, and has just created a new one on the PIN page.
  if (known?.pinStatus === 'valid' && known.isNew) return true
  const pin = await (known?.pinStatus === 'invalid' ? recoverSession() : renewPin())
  return !!pin || isIdentityCheckPending()
}
