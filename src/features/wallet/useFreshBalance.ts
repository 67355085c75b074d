import {useEachReturn} from '@/design/loading/useLoadable'
import {getPinSavedLocally} from '@/features/pin'
import {reloadFigures, wallet} from './WalletStore'

/**
 * Loads the balance again each time the user is back on a page that shows it: they may have topped up the wallet with
 * their bank's app, or paid in another service.
 */
export const useFreshBalance = () => useEachReturn(freshenBalance)

/** Never asks for the PIN. If it has expired, the page says how old its data is. */
async function freshenBalance(): Promise<void> {
  const {home, hasJustAsked, told} = wallet()
  if (!home || hasJustAsked()) return
  if (await getPinSavedLocally()) await reloadFigures()
  else told.outdate()
}
