import {useEachReturn} from '@/design/loading/useLoadable'
import {hasSavedPin} from '@/features/pin'
import {reloadBalances, wallet} from './WalletStore'

/**
 * Loads the balance again each time the user is back on a page that shows it: they may have topped up the wallet with
 * their bank's app, or paid in another service. This never asks for the PIN. Only the pages that call `useReturn`, too, ask
 * for it after a longer absence.
 */
export const useFreshBalance = () => useEachReturn(freshenBalance)

/** Milliseconds. A balance that was requested so recently needs no warning when the PIN to load it again is missing. */
const recentMs = 60_000

async function freshenBalance(returnedAt: number): Promise<void> {
  const {home, homeData, isRequestedSince} = wallet()
  if (!home || isRequestedSince(returnedAt)) return
  if (await hasSavedPin()) await reloadBalances()
  // A user who has mistyped the PIN for a payment and cancelled is back with a balance that they have just seen.
  else if (!isRequestedSince(returnedAt - recentMs)) homeData.outdate()
}
