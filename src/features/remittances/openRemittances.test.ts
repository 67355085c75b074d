/*
 * Checks where opening the module leads and which destination it preselects. The real opening code
 * and store run against mocked requests: answer sets what the four requests return, the module is
 * opened, and the test then inspects the navigation calls or the store.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {openRoute, returnToRoute} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {askToTryAgain} from './MessagePage'
import {openRemittancesModule} from './openRemittances'
import {remittances} from './RemittancesStore'
import * as api from './remittancesApi'

// Vitest hoists these mocks above the imports, so the modules under test already receive the
// replacements when they load.
vi.mock('@/session/appState', () => ({}))
vi.mock('./MessagePage', () => ({askToTryAgain: vi.fn()}))
vi.mock('./remittancesApi', () => ({
  getAwareness: vi.fn(),
  getRecipients: vi.fn(),
  getCurrencies: vi.fn(),
  getRemittanceMovements: vi.fn(),
}))

/**
 * The extra fields are spread last and can override the defaults, as estado: 'deleted' does below.
 * The cast to never lets a partial record stand in for the full type.
 */
const option = (id: string, more: object) =>
  ({pais_destino_modalidad_destino_moneda_destino: id, estado: 'enabled', ...more}) as never

/**
 * By default all four requests succeed with empty lists. Passing recipients: false makes just one
 * of them fail, and status '206' stands for terms not yet accepted.
 */
function answer({status = '200', recipients = true, options = [] as never[], movements = [] as never[]}) {
  vi.mocked(api.getAwareness).mockResolvedValue({kind: 'answer', data: {status, terms: {} as never}})
  vi.mocked(api.getRecipients).mockResolvedValue(recipients ? {kind: 'answer', data: []} : {kind: 'lost'})
  vi.mocked(api.getCurrencies).mockResolvedValue({kind: 'answer', data: options})
  vi.mocked(api.getRemittanceMovements).mockResolvedValue({kind: 'answer', data: movements})
}

// The store and the call counts outlive a test. Without this reset, a destination or an earlier
// navigation could leak into the next one and break the exactly-once checks.
afterEach(() => {
  dropUser()
  vi.clearAllMocks()
})

test('opens on the requested tab', async () => {
  answer({})
  await openRemittancesModule(1)
  expect(returnToRoute).toHaveBeenCalledExactlyOnceWith('/remesas', {tab: 1})
})

test('the terms come first, whichever tab was requested', async () => {
  answer({status: '206'})
  await openRemittancesModule(1)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/remesas/bienvenida')
})

// The bare mock of askToTryAgain returns undefined, which counts as declining, so the first run
// ends without a page.
test('if one request fails, no page opens, and the user can retry', async () => {
  answer({recipients: false})
  await openRemittancesModule(1)
  expect(openRoute).not.toHaveBeenCalled()

  // The requests are repaired before the answer true, so the retry succeeds. The final check also
  // shows that the requested tab survives it.
  vi.mocked(askToTryAgain).mockImplementationOnce(async () => {
    answer({})
    return true
  })
  await openRemittancesModule(1)
  expect(returnToRoute).toHaveBeenCalledExactlyOnceWith('/remesas', {tab: 1})
})

const suggested = option('b', {sugerido: 1})
// In the first row 'a' wins although 'b' is suggested. The suggestion decides only in the third,
// where the last transfer points to 'a', which is deleted.
test.each([
  ['the first without an earlier transfer', [option('a', {}), suggested], [], 'a'],
  ['that of the last transfer', [option('a', {}), suggested, option('c', {})], [option('c', {})], 'c'],
  [
    'the suggested one when that is no longer offered',
    [option('a', {estado: 'deleted'}), suggested],
    [option('a', {})],
    'b',
  ],
])('selects a destination: %s', async (_, options, movements, expected) => {
  answer({options, movements})
  await openRemittancesModule()
  expect(remittances().defaultOption).toMatchObject({pais_destino_modalidad_destino_moneda_destino: expected})
})
