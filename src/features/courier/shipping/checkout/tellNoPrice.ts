import type {Unmade} from '../../../../network/change'
import {reasonOf} from '../../courierApi'
import {returnToCourierHome} from '../returnToCourierHome'
import {showQuoteError} from './resultPages'

/** Without a price there is nothing to pay. */
export async function tellNoPrice(answer: Unmade): Promise<void> {
  if (await showQuoteError(reasonOf(answer))) returnToCourierHome()
}
