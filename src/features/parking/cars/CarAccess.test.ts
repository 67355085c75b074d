/*
 * Runs the polling of `CarAccess` against scripted responses and fake time. Most tests go through
 * the local `follow`, which plays a whole polling run and returns the number of requests and the
 * states shown at the end. The last tests also look at `parkingHome`, which the polling updates.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import type {VenueState} from '@/values/enumerations'
import {displayText} from '@/values/records'
import {parkingHome} from '../ParkingHome'
import {fetchMallAccess} from '../parkingApi'
import {carAccess} from './CarAccess'

vi.mock('../parkingApi', () => ({fetchMallAccess: vi.fn()}))

/**
 * All malls share one key, so the tests tell them apart by position only.
 */
const malls = (...statuses: VenueState[]) =>
  statuses.map(status => ({key: 'plaza', status, description: displayText(''), malls: []}))

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  dropUser()
  vi.useRealTimers()
})

/**
 * Plays the answers in order and repeats the last one for as long as requests come; `undefined`
 * stands for a failed request. Two minutes are twice the polling limit of 60 seconds, so polling
 * has ended when the result is read.
 */
async function follow(change: 'edit' | 'delete', answers: (VenueState[] | undefined)[]) {
  const ask = vi.mocked(fetchMallAccess).mockReset()
  ask.mockImplementation(async () => {
    const answer = answers.length > 1 ? answers.shift() : answers[0]
    return answer && malls(...answer)
  })
  carAccess().follow('ABCD12', change)
  await vi.advanceTimersByTimeAsync(120_000)
  return {asked: ask.mock.calls.length, shown: carAccess().malls.map(({status}) => status)}
}

// The numbers are the expected requests. Twelve is the limit: 60 seconds at one request every 5
// seconds. Eight comes from three failures, a success that resets the count, and four more
// failures, the fourth of which gives up.
test.each<[string, 'edit' | 'delete', (VenueState[] | undefined)[], number, VenueState[]]>([
  [
    'ends when every mall has decided',
    'edit',
    [
      ['pending', 'ok'],
      ['invalid', 'ok'],
    ],
    2,
    ['invalid', 'ok'],
  ],
  ['of a deletion ends when all have forgotten the car', 'delete', [['deleting'], ['invalid'], ['ok']], 3, ['ok']],
  [
    'gives up after four failures in a row',
    'edit',
    [undefined, undefined, undefined, ['pending'], undefined],
    8,
    ['off'],
  ],
  ['shows a mall that never responds as off', 'edit', [['pending', 'ok']], 12, ['off', 'ok']],
  ['reports a deletion that never ends', 'delete', [['deleting']], 12, ['invalid']],
  ['does not report a deletion without responses as failed', 'delete', [['deleting'], undefined], 5, ['deleting']],
])('following a change %s', async (_, change, answers, asked, shown) => {
  expect(await follow(change, answers)).toEqual({asked, shown})
})

test('a late response about one car does not change the next one', async () => {
  const answers: ((malls: ReturnType<typeof fetchMallAccess> | undefined) => void)[] = []
  // Keeps the resolvers, so the test decides when each request is answered.
  vi.mocked(fetchMallAccess).mockImplementation(() => new Promise(resolve => answers.push(resolve as never)))
  carAccess().follow('ABCD12', 'edit')
  carAccess().expectChange('WXYZ98')
  carAccess().follow('WXYZ98', 'delete')
  // Answers the first car's request after polling has moved on to the second. `CarAccess` compares
  // its current poll with the one that asked and drops the answer, so the list stays empty.
  answers[0]!(malls('ok') as never)
  await vi.advanceTimersByTimeAsync(0)
  expect(carAccess().malls).toEqual([])
})

/**
 * `parkingHome` ignores changes while no account is loaded, so the tests about stored cars need
 * this one first.
 */
const registerCar = () => {
  const car = {id: 'ABCD12', alias: '', stay: undefined, isParked: false, access: malls('ok')}
  parkingHome().account.set({paymentMethodId: '', cars: [car], movements: [], alliances: []})
}

test('a car leaves the list once all malls have forgotten it, and not earlier', async () => {
  registerCar()
  // One mall stays at `deleting` until the limit, so the car must remain. In the second run every
  // mall reaches `ok`, and the car is removed.
  await follow('delete', [['deleting', 'ok']])
  expect(parkingHome().findCar('ABCD12')).toBeDefined()
  await follow('delete', [['deleting'], ['ok']])
  expect(parkingHome().findCar('ABCD12')).toBeUndefined()
})

test('without responses a mall keeps its last known state', async () => {
  registerCar()
  // Polling stores `off` in place of the registered `ok`. `expectChange` then remembers it and
  // shows the mall as pending, and four failures bring `off` back.
  await follow('edit', [['off']])
  carAccess().expectChange('ABCD12')
  expect((await follow('edit', [undefined])).shown).toEqual(['off'])
})
