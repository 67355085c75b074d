/*
 * Checks how raw home records are read and how their registration moment becomes local time.
 */
import {expect, test} from 'vitest'
import {readSiteRecord, toSite} from './siteRecords'

// The second moment is midnight UTC on 1 January 2026, which is 21:00 the evening before in
// Santiago, three hours behind in summer.
test.each([
  ['UTC', 0, '1970-01-01T00:00:00'],
  ['America/Santiago', 1767225600000, '2025-12-31T21:00:00'],
  ['Pacific/Easter', 1782864000000, '2026-06-30T18:00:00'],
  [undefined, 0, undefined],
  ['UTC', undefined, undefined],
])('the date of a home in the time zone %s, registered at %s', (timezone, created_at, expected) => {
  expect(toSite(readSiteRecord({timezone, created_at})).createdAt).toBe(expected)
})

test('a date out of range and an unknown time zone throw', () => {
  // `createdAt` is a getter, so the error comes from reading it, not from `toSite`. Dates end at
  // 8.64e15 milliseconds.
  expect(() => toSite(readSiteRecord({timezone: 'UTC', created_at: 8.65e15})).createdAt).toThrow(RangeError)
  expect(() => toSite(readSiteRecord({timezone: 'Chile/Nowhere', created_at: 0})).createdAt).toThrow(RangeError)
})

test('missing keys become null', () => {
  expect(JSON.stringify(readSiteRecord({id: 'a', created_at: 1.5}))).toBe(
    '{"id":"a","name":null,"display_name":null,"address":null,"timezone":null,"created_at":1,"is_favorite":null}',
  )
})
