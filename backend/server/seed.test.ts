/*
 * Creates the seed at awkward moments, such as month ends, a leap day and clock changes, and
 * checks that Ana's entries and debts still fit the date. Each moment is tried in two time zones.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {debtsOf} from '../bills/debts'
import {Connections} from './connections'
import {dateTime, day} from './dates'
import {findFeatures} from './findFeatures'
import {createWorld} from './world'

const zone = process.env.TZ
afterEach(() => {
  vi.useRealTimers()
  process.env.TZ = zone
})

const features = await findFeatures()

function seedAt(now: number) {
  // Only `Date` is faked; real timers keep running.
  vi.useFakeTimers({now, toFake: ['Date']})
  const world = createWorld(features, {connections: new Connections(), restart: () => {}})
  world.clock.stop()
  const {purchases, walletMovements, bills, parking} = world.people.ana
  // Due dates become days from now, so that seeds of different dates can be compared.
  const owed = bills.accounts.map(account =>
    debtsOf(world, account, now).map(({amount, dueAt}) => [amount, (dueAt - now) / day]),
  )
  return {shownByMonth: {purchases, walletMovements, bills: bills.payments, parking: parking!.payments}, owed}
}

/**
 * Gives the month in the process's zone next to the one in `dateTime`'s text. At
 * 2027-02-01T00:00:10Z, `getMonth` gives 1 in UTC but 0 in Santiago.
 */
const monthsOf = (at: number) => [new Date(at).getMonth(), dateTime(at).slice(0, 7)]

test.each([
  ['midnight in Chile', '2027-01-01T03:00:10Z'],
  ['midnight in Greenwich', '2027-02-01T00:00:10Z'],
  ['midnight in Chile’s winter', '2027-05-01T04:00:10Z'],
  ['the 3rd', '2027-01-03T15:00:00Z'],
  ['the 31st', '2027-01-31T15:00:00Z'],
  ['a leap day', '2028-02-29T15:00:00Z'],
  ['a day of 25 hours', '2027-04-04T03:30:00Z'],
  ['a day of 23 hours', '2027-09-05T04:30:00Z'],
])('at %s the current month has entries, none of them lies in the future, and the debts are the same', (_, time) => {
  const now = Date.parse(time)
  for (const place of ['America/Santiago', 'UTC']) {
    // Has to be set before the seed is created, because local dates depend on it.
    process.env.TZ = place
    const {shownByMonth, owed} = seedAt(now)
    for (const [kind, entries] of Object.entries(shownByMonth)) {
      const moments = entries.map(({at}) => at)
      expect(moments.map(monthsOf), `${kind} seen from ${place}`).toContainEqual(monthsOf(now))
      expect(Math.max(...moments), kind).toBeLessThanOrEqual(now)
    }
    expect(owed).toEqual(seedAt(Date.parse('2026-11-12T15:00:00Z')).owed)
  }
})
