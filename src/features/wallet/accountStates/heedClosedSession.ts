import type {Answer} from '@/network/operation'
import {sessionClosed} from '../walletApi'
import {backAtHome} from '../WalletStore'

/**
 * For lists that load in the background: if the session is closed, the wallet's home checks that and tells the user.
 */
export function heedClosedSession<Data>(answer: Answer<Data>): Answer<Data> {
  if (answer.kind === 'refused' && answer.code === sessionClosed) void backAtHome.run()
  return answer
}
