import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoutes} from '../../../design/navigation'
import {preferences} from '../../../platform/preferences'
import {afterLifecycleChange} from '../../../session/lifecycle'
import {dropUser} from '../../../session/perUser'
import {cardSecrets} from './cardSecrets'

vi.mock('../../../design/navigation', () => ({openRoutes: vi.fn()}))

beforeEach(() => void vi.useFakeTimers({toFake: ['Date']}))
afterEach(async () => {
  vi.useRealTimers()
  dropUser()
  await preferences.remove('kDigitalCardIsSensitiveData')
})

test.each([
  ['in sight after 59 seconds', 59, '/orvelpay/tarjetas/digital', false],
  ['covered after 60', 60, '/orvelpay/tarjetas/digital', true],
  ['left alone while another page is open', 3600, '/hq', false],
])('who comes back finds the data of the card %s', async (_, seconds, page, expected) => {
  vi.mocked(openRoutes).mockReturnValue([{name: page, key: page}] as never)
  await cardSecrets().show()
  vi.setSystemTime(Date.now() + seconds * 1000)
  await afterLifecycleChange.run('resumed')
  await new Promise(resolve => setTimeout(resolve))
  expect(cardSecrets().areHidden).toBe(expected)
})
