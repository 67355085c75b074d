/*
 * Checks what the readers make of values that are missing, odd or of another type. Most cases are
 * rows of one table that pairs a reader with a value and the expected result. The later tests
 * cover state that outlives a single value: the gaps that `list` remembers for `lacks`, and the
 * strict mode that `exactly` switches on.
 */
import {expect, test} from 'vitest'
import {
  amount,
  date,
  exactly,
  flag,
  isoDate,
  lacks,
  list,
  nonEmptyText,
  optional,
  or,
  record,
  strictList,
  text,
  textOrEmpty,
  UnreadableRecord,
  whole,
  type Reader,
} from './records'

// For an empty text, `or(whole, 0)` falls back to 0 because `whole` rejects it, while `or(text,
// 'x')` keeps it because `text` accepts it.
test.each<[string, Reader<unknown>, unknown, unknown]>([
  ['a number', text, 206, '206'],
  ['a text', whole, '1290', 1290],
  ['a text', flag, '1', true],
  ['a text with what may be thousands', amount, '12.000', undefined],
  ['an amount in words', amount, '$1.290', undefined],
  ['an empty id', nonEmptyText, '', undefined],
  ['a missing list', list(text), undefined, undefined],
  ['a missing list', strictList(text), null, undefined],
  ['a missing object', record({name: textOrEmpty}), undefined, undefined],
  ['a missing list that the protocol leaves out', record({lines: or(list(text), [])}), {}, {lines: []}],
  ['a missing amount', record({pesos: optional(amount)}), {}, {pesos: undefined}],
  ['an unreadable amount', record({pesos: optional(amount)}), {pesos: '12.000'}, {pesos: undefined}],
  [
    'an empty text in place of a number',
    record({pesos: or(whole, 0), name: or(text, 'x')}),
    {pesos: '', name: ''},
    {pesos: 0, name: ''},
  ],
  ['an odd entry', list(whole), [1, {}, 3], [1, 3]],
  ['an empty list', list(whole), [], []],
  ['a list without a readable entry', list(whole), [{}, null], undefined],
  ['no entry', list(record({name: textOrEmpty})), [null, {name: 'Café'}], [{name: 'Café'}]],
  ['an odd entry among those that count together', strictList(whole), [1, {}, 3], undefined],
  ['something else', textOrEmpty, {es: 'Hola'}, ''],
  ['a Chilean date', date, '05/03/2024', new Date(2024, 2, 5)],
  // 23:10 in Chile, in the hour that is repeated when clocks go back.
  ['a moment', date, 1806808200000, new Date(1806808200000)],
  ['a moment', isoDate, '1806808200000', '2027-04-03T23:10:00'],
  ['a Chilean date', isoDate, '31-12-2026, 23:59', '2026-12-31 23:59'],
])('%s is read correctly or rejected', (_, read, value, expected) => {
  // An expected `undefined` means that the reader throws. A reader that returns `undefined` is
  // therefore tested inside a record, as `{pesos: undefined}`.
  if (expected === undefined) expect(() => read(value)).toThrow(UnreadableRecord)
  else expect(read(value)).toEqual(expected)
})

// From `[1, {}]`, `list` keeps only the 1. The entry left out might have been the 2, so the answer
// is `undefined` and not `true`.
test.each([
  [[1, 2], false],
  [[1], true],
  [[1, {}], undefined],
])('whether %j lacks 2: %s', (value, expected) => {
  // Gaps are remembered for the very array that `list` returned, so it is passed on without
  // copying.
  expect(lacks(list(whole)(value), entry => entry === 2)).toBe(expected)
})

test('only `exactly` rejects numbers sent as text and text sent as numbers', () => {
  const read = record({pesos: whole, lines: list(text)})
  const order = {pesos: 1290, lines: ['Café']}
  expect(exactly(read)(order)).toEqual(order)
  for (const odd of [{pesos: '1290'}, {lines: undefined}, {lines: ['Café', 7]}])
    expect(() => exactly(read)({...order, ...odd})).toThrow(UnreadableRecord)
  // The strict reads above have thrown, yet the same reader is lenient again, because `exactly`
  // restores the mode in `finally`.
  expect(read({pesos: '1290', lines: ['Café', 7]})).toEqual({pesos: 1290, lines: ['Café', '7']})
})
