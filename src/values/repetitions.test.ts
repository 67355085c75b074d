/*
 * Uses one list with a key that occurs three times, both to drop the repetitions and to number
 * them.
 */
import {expect, test} from 'vitest'
import {uniqueKeys, withoutRepetitions} from './repetitions'

const entries = ['7 Ana', '7 Bruno', '8 Carla', '7 Diego']
const codeOf = (entry: string) => entry.charAt(0)

test('of entries with the same key, the first one stays', () => {
  expect(withoutRepetitions(entries, codeOf)).toEqual(['7 Ana', '8 Carla'])
})

test('entries with the same key have different React keys, which other entries do not change', () => {
  // The keys are "7", "7 1", "8" and "7 2": a repeated one gets the number of its predecessors.
  const keys = uniqueKeys(entries, codeOf)
  expect(new Set(keys).size).toBe(4)
  // The added entry has a key of its own, so the counts for 7 and 8 do not shift.
  expect(uniqueKeys(['9 Elisa', ...entries], codeOf).slice(1)).toEqual(keys)
})
