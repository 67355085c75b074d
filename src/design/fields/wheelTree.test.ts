import {expect, test} from 'vitest'
import {choose, pickerTree, wheelColumns, withinWheels} from './wheelTree'

const tree = pickerTree([{Maipo: ['Uno', 'Dos', 'Tres']}, {Elqui: ['Cuatro']}, 'Loa'])
const offered = (selecteds: number[]) => wheelColumns(tree, selecteds).map(items => items.map(item => item.value))

test('each wheel offers what belongs to the choice on its left', () => {
  expect(offered([0, 0])).toEqual([
    ['Maipo', 'Elqui', 'Loa'],
    ['Uno', 'Dos', 'Tres'],
  ])
  expect(offered([2, 0])[1]).toEqual([])
})

test('a wheel that got shorter moves to its last row', () => {
  expect(choose(tree, [0, 2], 0, 1, false)).toEqual([1, 0])
  expect(choose(tree, [1, 0], 0, 0, false)).toEqual([0, 0])
})

test('on demand every wheel to the right starts over', () => {
  const deep = pickerTree([{a: [{b: ['c', 'd']}, {e: ['f', 'g']}]}])
  expect(choose(deep, [0, 1, 1], 1, 1, true)).toEqual([0, 1, 0])
  expect(choose(deep, [0, 1, 1], 1, 0, false)).toEqual([0, 0, 1])
})

test('a choice that the data no longer holds is brought back into it', () => {
  expect(withinWheels(tree, [7])).toEqual([2, 0])
})
