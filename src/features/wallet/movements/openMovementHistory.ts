import {openRoute} from '@/design/navigation'
import {getSavedPinOrRequest} from '@/features/pin'

/** Opens the movements of an account, by default the personal one, after the user has given the PIN. */
export async function openMovementHistory(accountId?: string): Promise<void> {
  const {pinStatus} = await getSavedPinOrRequest()
  if (pinStatus === 'valid') openRoute('/orvelpay/movimientos', accountId ? {accountId} : undefined)
}
