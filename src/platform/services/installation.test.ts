/*
 * Checks when findInstallation keeps, renews or replaces the stored installation, using a fake
 * clock and a fake fetch that notes the last path segment of each request.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {preferences} from '../preferences'
import {findInstallation} from './installation'

const day = 24 * 60 * 60 * 1000
const start = Date.UTC(2026, 0)
/**
 * 604800 seconds are 7 days, so the token is still good on day 6 and has expired on day 8.
 */
const withExpiry = (token: string) => ({token, expiresIn: '604800s'})

let isForgotten = false
const asked: string[] = []

beforeEach(async () => {
  await preferences.remove('platform_installation')
  isForgotten = false
  asked.length = 0
  vi.useFakeTimers({now: start})
  vi.stubGlobal('fetch', async (url: string, {body}: {body: string}) => {
    const path = new URL(url).pathname.split('/').at(-1)!
    asked.push(path)
    // The 404 makes the renewal fail, upon which findInstallation registers again under a new
    // random id.
    if (path !== 'installations')
      return isForgotten ? new Response('', {status: 404}) : Response.json(withExpiry('renewed'))
    const {fid} = JSON.parse(body) as {fid: string}
    // The first character is one of letters 28 to 31 in newId, which are c to f.
    expect(fid).toMatch(/^[c-f][\w-]{21}$/)
    return Response.json({fid, refreshToken: 'R1', authToken: withExpiry('first')})
  })
  // Vitest runs a function returned from beforeEach as the cleanup after each test.
  return () => void vi.useRealTimers()
})

test.each([
  ['is kept while its token is good', 6, false, ['installations'], 'first', true],
  ['gets a new token after a week', 8, false, ['installations', 'authTokens:generate'], 'renewed', true],
  [
    'gets a new token when the clock was set back',
    -400,
    false,
    ['installations', 'authTokens:generate'],
    'renewed',
    true,
  ],
  [
    'begins anew when the platform has forgotten it',
    8,
    true,
    ['installations', 'authTokens:generate', 'installations'],
    'first',
    false,
  ],
])('an installation %s', async (_, days, forgotten, calls, token, isSame) => {
  const {id} = await findInstallation()
  vi.setSystemTime(start + days * day)
  isForgotten = forgotten
  const later = await findInstallation()
  expect(asked).toEqual(calls)
  expect(later.token).toBe(token)
  expect(later.id === id).toBe(isSame)
})
