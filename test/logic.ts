import {vi} from 'vitest'

// Files share a worker: what one of them has mocked must not stay inside the modules that the next one imports.
vi.resetModules()

// Nobody counts what tests do; a sink that cannot be reached would complain after the test has ended.
vi.mock('../src/platform/services/sinks', () => ({sendToSink: async () => {}}))
vi.mock('../src/platform/analytics', {spy: true})

// Nobody looks at a page here: it leads nowhere, asks nothing and tells nobody. A test says what comes of it where that
// matters, as in `vi.mocked(showConfirm).mockResolvedValue('primary')`.
vi.mock('../src/design/navigation', () => ({
  openRoute: vi.fn(),
  openOver: vi.fn((open: () => unknown) => open()),
  closeService: vi.fn(),
  replaceRoute: vi.fn(),
  resetToRoute: vi.fn(),
  returnToRoute: vi.fn(),
  closeRoute: vi.fn(),
  popToFirstRoute: vi.fn(),
  openRoutes: vi.fn(() => []),
  isOpen: vi.fn(() => false),
  currentPageName: vi.fn(),
}))
vi.mock('../src/design/ownPage', () => {
  const page = {isOpen: true, isInFront: true, close: vi.fn(), replace: vi.fn(), end: vi.fn(), tell: vi.fn()}
  return {openPage: vi.fn(() => page), pageInFront: vi.fn(() => page)}
})
vi.mock('../src/design/dialogs', () => ({
  showConfirm: vi.fn(async () => undefined),
  showAlert: vi.fn(async () => undefined),
  showMessage: vi.fn(async () => undefined),
  showUnexpectedError: vi.fn(async () => undefined),
}))
vi.mock('../src/design/waiting', () => ({showWaiting: () => () => {}, withoutWaiting: vi.fn(), endWaits: () => {}}))
vi.mock('../src/design/loading/fetchOnPage', () => ({
  fetchOnPage: async (fetch: () => Promise<unknown>) => ({answer: await fetch()}),
}))
vi.mock('../src/session/payments/earlierPayment', () => ({
  tellEarlierIsPaid: vi.fn(),
  tellEarlierIsRunning: vi.fn(),
  tellPaidOtherwise: vi.fn(),
  tellNothingPaid: vi.fn(),
  tellTotalChanged: vi.fn(),
  wantsAnother: vi.fn(async () => false),
}))

// There are no threads here: the catalogue is made ready as on phones.
vi.mock('../src/features/stations/data/catalogueThread', () =>
  vi.importActual('../src/features/stations/data/catalogueThread.ts'),
)

// The little of a browser that the platform files need, for tests without a page.
const stored = new Map<string, string>()

Object.assign(globalThis, {
  location: new URL('http://localhost/'),
  addEventListener() {},
  localStorage: {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
    clear: () => stored.clear(),
  },
})
