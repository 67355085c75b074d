import {openOver, openRoute, replaceRoute} from '@/design/navigation'
import {fetchPages} from '@/design/fetchPages'
import {openPage, pageInFront} from '@/design/pageHandle'
import {notMade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import type {RecallOptions} from '@/session/payments/recall'
import type {SalePreauthorization, SaleToPrice} from './checkout/preauthoriseSale'
import type {PickerOptions} from './methods/PaymentMethodPicker'

/* What other features and the checkouts ask for. The screens behind it come with the first use. */

const screens = () => fetchPages(() => import('./screens'))

/**
 * Lets the person add a card on the bank's page, and brings the list of ways to pay up to date. Gives the new one;
 * nothing when none was added, of which the person has been told.
 */
export const enrolCard = async (): Promise<PaymentMethod | undefined> => (await screens())?.enrolCard()

/**
 * The sheet of ways to pay. Gives what was chosen, also a card that the person has added from there; nothing when the
 * sheet was closed. What the choice changes is left to the caller.
 */
export const pickPaymentMethod = async (options?: PickerOptions): Promise<PaymentMethod | undefined> =>
  (await screens())?.pickPaymentMethod(options)

/** Asks what a sale costs this person with this coupon and way to pay, as every checkout does before the payment. */
export const askSalePrice = async (sale: SaleToPrice, method?: PaymentMethod): Promise<Answer<SalePreauthorization>> =>
  // Of pages that could not be loaded the person has been told.
  (await screens())?.askSalePrice(sale, method) ?? {...notMade, isCancelled: true}

/** Opens the page of the person's cards, where they can add one. */
export const openPaymentMethods = ({replaces = false} = {}): void => (replaces ? replaceRoute : openRoute)('/tarjetas')

/** For who needs one to go on. True once they have come back with a way to pay to where they were. */
export async function addMethodOnTheWay(): Promise<boolean> {
  const from = pageInFront()
  const cards = await openOver(() => openPage('/tarjetas'))
  await cards.gone
  return from.isInFront && userDataState.current.formasDePago.length > 0
}

/** The wallet too. False when that has failed, of which the person has been told. */
export const setFavouritePaymentMethod = async (method: Pick<PaymentMethod, 'code' | 'kind'>): Promise<boolean> =>
  !!(await (await screens())?.setFavouritePaymentMethod(method))

/** Reads what a partner's till wants to be paid, and opens its checkout. */
export const startQrPayment = async (qrId: string): Promise<void> =>
  (await fetchPages(() => import('./qr/screens')))?.startQrPayment(qrId)

/** The same for a till that still shows the codes of the earlier payment app. */
export const scanZumbraQr = async (code: string): Promise<void> =>
  (await fetchPages(() => import('./zumbra/screens')))?.scanZumbraQr(code)

/** How a sale at a partner's till stands whose payment was begun before; nothing for any other payment. */
export const recallTillSale = async (what: string, options: RecallOptions<unknown, unknown>) =>
  (await import('./recallTillSale')).recallTillSale(what, options)
