import type {ApiError} from '../../../../values/outcome'
import {returnToCourierHome} from '../returnToCourierHome'
import {showQuoteError} from './resultPages'

/** Without a price there is nothing to pay. */
export async function tellNoPrice({userMessage}: ApiError): Promise<void> {
  if (await showQuoteError(userMessage)) returnToCourierHome()
}
