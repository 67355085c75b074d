import type {Unmade} from '@/network/change'
import {reasonOf} from '@/network/operation'
import {returnToCourierHome} from '../returnToCourierHome'
import {showNoQuote, showQuoteError} from './resultPages'

/** Tells that there is no price. After a lost response the user can retry and keeps the parcel. */
export async function tellNoPrice(answer: Unmade, askAgain: () => unknown): Promise<void> {
  const isLost = answer.kind === 'lost'
  const choice = await (isLost ? showNoQuote() : showQuoteError(reasonOf(answer)))
  if (choice) await (isLost ? askAgain() : returnToCourierHome())
}
