import type {Answer} from '@/network/operation'
import {sessionClosed} from '../walletApi'
import {backAtHome} from '../WalletStore'

/** For a list that nobody waits for: the home asks for itself whether the session is closed, and tells the person. */
export function heedClosedSession<Data>(answer: Answer<Data>): Answer<Data> {
  if (answer.kind === 'refused' && answer.code === sessionClosed) void backAtHome.run()
  return answer
}
