/*
 * Replaces the modules that need a page, so logic can be tested without drawing anything. Most
 * replacements are `vi.fn`, so a test can check the calls or set another result. Defaults stand
 * for a user who chooses nothing and for pages that are not open.
 */
import {vi} from 'vitest'

// Tests without a page: navigation, dialogs and waits do nothing. A test sets what the user answers where that matters:
// `vi.mocked(showConfirm).mockResolvedValue('primary')`.
vi.mock('@/design/navigation', () => ({
  openRoute: vi.fn(),
  openOver: vi.fn((open: () => unknown) => open()),
  closeService: vi.fn(),
  isEntrance: vi.fn(() => false),
  replaceRoute: vi.fn(),
  resetToRoute: vi.fn(),
  returnToRoute: vi.fn(),
  closeRoute: vi.fn(),
  openRoutes: vi.fn(() => []),
  raiseScreen: vi.fn(),
  isOpen: vi.fn(() => false),
  currentPageName: vi.fn(),
  untilStack: vi.fn(async () => {}),
}))
// `openPage` and `pageInFront` return one shared object, so a test can check `close` or `tell` on
// it however the code got the page.
vi.mock('@/design/pageHandle', () => {
  const does = {close: vi.fn(), comeBack: vi.fn(), replace: vi.fn(), replaceAndNotify: vi.fn(), tell: vi.fn()}
  const page = {isOpen: true, isInFront: true, isBackInFront: async () => true, ...does}
  return {openPage: vi.fn(() => page), pageInFront: vi.fn(() => page)}
})
// `undefined` means that the user pressed no button, so code that needs a confirmation does not go
// on by default.
vi.mock('@/design/dialogs', () => ({
  showConfirm: vi.fn(async () => undefined),
  showAlert: vi.fn(async () => undefined),
  showMessage: vi.fn(async () => undefined),
  showUnexpectedError: vi.fn(async () => undefined),
}))
// `showWaiting` has to return a function, because its callers end the wait with it.
vi.mock('@/design/waiting', () => ({showWaiting: () => () => {}, endWaits: () => {}}))
// Really runs the fetch and wraps its result in `answer`; an error from it reaches the caller.
vi.mock('@/design/loading/fetchOnPage', () => ({
  fetchOnPage: vi.fn(async (fetch: () => Promise<unknown>) => ({answer: await fetch()})),
}))
vi.mock('@/session/payments/paymentMessages', () => ({
  tellElsewhere: vi.fn(),
  tellEarlierIsPaid: vi.fn(),
  tellEarlierIsRunning: vi.fn(),
  tellPaidOtherwise: vi.fn(),
  tellNothingPaid: vi.fn(),
  tellNoRoom: vi.fn(),
  tellPumpWaits: vi.fn(async () => false),
  tellSaleEnd: vi.fn(),
  tellTotalChanged: vi.fn(),
  wantsAnother: vi.fn(async () => false),
}))
