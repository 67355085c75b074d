import type {CourierFailure} from '../../courierApi'
import {returnToCourierHome} from '../returnToCourierHome'
import {showQuoteError} from './resultPages'

/** Without a price there is nothing to pay. */
export async function tellNoPrice({userMessage}: CourierFailure): Promise<void> {
  if (await showQuoteError(userMessage)) returnToCourierHome()
}
