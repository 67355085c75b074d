import type {Answer} from '@/network/operation'
import {sessionClosed} from '../walletApi'
import {backAtHome} from '../WalletStore'

/**
 * Checks a response that the user does not wait for, such as that of a list. If it says that the wallet's session is
 * closed, the wallet's home checks the session and tells the user.
 */
export function heedClosedSession<Data>(answer: Answer<Data>): Answer<Data> {
  if (answer.kind === 'refused' && answer.code === sessionClosed) void backAtHome.run()
  return answer
}
