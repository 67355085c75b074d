import {openRoute} from '@/design/navigation'
import {getSavedPinOrRequest} from '@/features/pin'

/** The history of the person's own account, unless another one is named. Who does not give the PIN stays where they are. */
export async function openMovementHistory(accountId?: string): Promise<void> {
  const {pinStatus} = await getSavedPinOrRequest()
  if (pinStatus === 'valid') openRoute('/orvelpay/movimientos', accountId ? {accountId} : undefined)
}
