/*
 * Checks that zero parts vanish, seconds are dropped and unreadable texts give a dash.
 */
import {expect, test} from 'vitest'
import {parseTimeFormatter} from './stayTime'

test.each([
  ['2:05', '2h 5min'],
  ['0:40', '40min'],
  ['3:0', '3h'],
  ['0:0', ''],
  ['1:30:00', '1h 30min'],
  ['95', '-'],
  ['a:b', '-'],
])('a stay of "%s" reads "%s"', (time, shown) => expect(parseTimeFormatter(time)).toBe(shown))
