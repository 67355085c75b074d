/*
 * Checks that a deadline in Chile is the same moment, and reads the same, whatever time zone the
 * phone is in.
 */
import {afterEach, expect, test} from 'vitest'
import {formatDate} from './dates'
import {dateInChile} from './records'
import {inChile} from './zonedTime'

const zone = process.env.TZ
afterEach(() => {
  process.env.TZ = zone
})

/**
 * Four spellings of one moment: Chilean time without an offset, with its offset, in UTC, and as
 * milliseconds in a text.
 */
const ends = ['2027-05-31T23:59:59', '2027-05-31T23:59:59-04:00', '2027-06-01T03:59:59.000Z', '1811822399000']

test.each(['America/Santiago', 'America/Punta_Arenas', 'Pacific/Easter', 'Europe/Madrid', 'Asia/Tokyo'])(
  'what ends in the last second of May in Chile ends then on a phone in %s, too',
  place => {
    // Node applies a new TZ to dates from here on, so it must be set before any date is made.
    process.env.TZ = place
    expect(ends.map(end => formatDate(inChile(dateInChile(end))))).toEqual(ends.map(() => '31/05/2027 23:59'))
    // The written form leaves out the seconds, so the moment itself is compared as well.
    expect(ends.map(end => dateInChile(end).getTime())).toEqual(ends.map(() => Date.parse('2027-06-01T03:59:59Z')))
  },
)
