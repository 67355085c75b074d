import type {Unmade} from '@/network/change'
import {reasonOf} from '@/network/operation'
import {returnToCourierHome} from '../returnToCourierHome'
import {showNoQuote, showQuoteError} from './resultPages'

/** Without a price there is nothing to pay. Where nobody has answered, it can be asked for again: the parcel stays. */
export async function tellNoPrice(answer: Unmade, askAgain: () => unknown): Promise<void> {
  const isLost = answer.kind === 'lost'
  const choice = await (isLost ? showNoQuote() : showQuoteError(reasonOf(answer)))
  if (choice) await (isLost ? askAgain() : returnToCourierHome())
}
