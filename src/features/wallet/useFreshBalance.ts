import {useEachReturn} from '@/design/loading/useLoadable'
import {backAtHome, wallet} from './WalletStore'

/**
 * Loads the balance again each time the user is back on a page that shows it: they may have topped up the wallet with
 * their bank's app, or paid in another service. This never asks for the PIN. Only the pages that call `useReturn`, too, ask
 * for it after a longer absence.
 */
export const useFreshBalance = () => useEachReturn(freshenBalance)

async function freshenBalance(returnedAt: number): Promise<void> {
  const {home, refreshQuietly, isRequestedSince} = wallet()
  if (!home || isRequestedSince(returnedAt)) return
  // The home of the personal account tells the user that the session has ended.
  if ((await refreshQuietly()) === 'closed') void backAtHome.run()
}
