import {openOver, openRoute, replaceRoute} from '@/design/navigation'
import {fetchPages} from '@/design/fetchPages'
import {openPage, pageInFront} from '@/design/pageHandle'
import {notMade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {RecallOptions} from '@/session/payments/recall'
import type {SalePreauthorization, SaleToPrice} from './checkout/preauthoriseSale'
import type {PickerOptions} from './methods/PaymentMethodPicker'

/* Functions for other features and the checkouts. The code of their screens is loaded on first use. */

const screens = () => fetchPages(() => import('./screens'))

/** Lets the user add a card on the bank's page. Returns the new card, or `undefined` after telling the user why not. */
export const enrolCard = async (): Promise<PaymentMethod | undefined> => (await screens())?.enrolCard()

/** Lets the user choose a payment method or add a card. Returns `undefined` when they close the sheet. */
export const pickPaymentMethod = async (options?: PickerOptions): Promise<PaymentMethod | undefined> =>
  (await screens())?.pickPaymentMethod(options)

/** Requests the price of a sale for this user, coupon and payment method. */
export const askSalePrice = async (sale: SaleToPrice, method?: PaymentMethod): Promise<Answer<SalePreauthorization>> =>
  // A message has already told the user that the code could not be loaded.
  (await screens())?.askSalePrice(sale, method) ?? {...notMade, isCancelled: true}

/** Opens the page of the user's cards. */
export const openPaymentMethods = ({replaces = false} = {}): void => (replaces ? replaceRoute : openRoute)('/tarjetas')

/** Opens the cards for a user who needs one to continue. Returns `true` when they come back with a payment method. */
export async function addMethodOnTheWay(): Promise<boolean> {
  const from = pageInFront()
  const cards = await openOver(() => openPage('/tarjetas'))
  await cards.gone
  return from.isInFront && userDataState.current.formasDePago.length > 0
}

/** Makes a card or the wallet the favourite. Returns `false` after a failure, of which the user was told. */
export const setFavouritePaymentMethod = async (method: Pick<PaymentMethod, 'code' | 'kind'>): Promise<boolean> =>
  !!(await (await screens())?.setFavouritePaymentMethod(method))

/** Loads the sale of a partner's till and opens its checkout. */
export const startQrPayment = async (qrId: string): Promise<void> =>
  (await fetchPages(() => import('./qr/screens')))?.startQrPayment(qrId)

/** Loads the sale of a till that still shows codes of the earlier payment app, and opens its checkout. */
export const scanZumbraQr = async (code: string): Promise<void> =>
  (await fetchPages(() => import('./zumbra/screens')))?.scanZumbraQr(code)

/** Requests the state of an earlier payment at a partner's till. Returns `undefined` for other payments. */
export const findEarlierTillSale = async (what: string, options: RecallOptions<unknown, unknown>) =>
  (await import('./earlierTillSale')).findEarlierTillSale(what, options)
