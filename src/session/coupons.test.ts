/*
 * Checks that a coupon's end is judged by Chile's clock wherever the phone is, by freezing the
 * time and changing the zone of the process for each case.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {couponStateOf} from './coupons'

const zone = process.env.TZ
afterEach(() => {
  vi.useRealTimers()
  process.env.TZ = zone
})

// 21:30 in Santiago.
const evening = new Date('2027-02-01T00:30:00Z')

test.each(['America/Santiago', 'Pacific/Easter', 'Europe/Madrid'])(
  'a coupon ends in Chile’s time, seen from %s',
  place => {
    process.env.TZ = place
    vi.useFakeTimers({now: evening})
    const stateOf = (FechaExpiracion: string) => couponStateOf({Estado: 'DISPONIBLE', FechaExpiracion})
    // The first two lie a minute either side of now and are compared as Chilean clock text. The
    // next two are over a day away, so they are compared as instants. The word cannot be parsed,
    // counts as time 0 and is over.
    const ends = ['2027-01-31 21:29:00', '2027-01-31 21:31:00', '2027-01-28 23:59:00', '2027-02-20 23:59:00', 'mañana']
    const withZone = ['2027-02-01T00:29:00.000Z', '2027-01-31 21:31:00-03:00']
    expect(ends.map(stateOf)).toEqual(['expired', 'available', 'expired', 'available', 'expired'])
    expect(withZone.map(stateOf)).toEqual(['expired', 'available'])
  },
)
