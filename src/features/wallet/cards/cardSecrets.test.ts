/*
 * Checks that shown card data vanish in the background and come back only within a minute by the
 * phone's clock.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preferences} from '@/platform/preferences'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {dropUser} from '@/session/perUser'
import {cardSecrets} from './cardSecrets'

const data = {pan: '5196080012344821', tarjetaFechaExpiracion: '2903', tarjetaCvv: '123'}

// Only `Date` is faked: the clock stands still until a test moves it, which makes the limit exact,
// while real timers go on working.
beforeEach(() => void vi.useFakeTimers({toFake: ['Date']}))
afterEach(async () => {
  vi.useRealTimers()
  dropUser()
  await preferences.remove('kDigitalCardIsSensitiveData')
})

// 59,000 ms is below the limit of 60,000; exactly 60,000 no longer is.
test.each([
  ['visible after 59 seconds', 59, data],
  ['hidden after 60', 60, undefined],
  ['hidden after the phone’s clock was set back', -3600, undefined],
])('the data of a card are hidden while the app is in the background, and on return %s', async (_, seconds, left) => {
  await cardSecrets().show(data)
  await afterLifecycleChange.run('inactive')
  expect(cardSecrets().inSight).toBeUndefined()
  vi.setSystemTime(Date.now() + seconds * 1000)
  await afterLifecycleChange.run('resumed')
  expect(cardSecrets().inSight).toEqual(left)
})
