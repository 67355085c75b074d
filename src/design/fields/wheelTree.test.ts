/*
 * Checks how a selection picks the options of each column and how it is fitted to the tree.
 */
import {expect, test} from 'vitest'
import {choose, pickerTree, wheelColumns, withinWheels} from './wheelTree'

/**
 * Two columns deep because of the nested lists; 'Loa' has nothing below it, so its second column
 * is empty.
 */
const tree = pickerTree([{Maipo: ['Uno', 'Dos', 'Tres']}, {Elqui: ['Cuatro']}, 'Loa'])
const offered = (selecteds: number[]) => wheelColumns(tree, selecteds).map(items => items.map(item => item.value))

test('each wheel shows the options of the selection to its left', () => {
  expect(offered([0, 0])).toEqual([
    ['Maipo', 'Elqui', 'Loa'],
    ['Uno', 'Dos', 'Tres'],
  ])
  expect(offered([2, 0])[1]).toEqual([])
})

test('a wheel with fewer rows than before moves to its last row', () => {
  // 'Elqui' has a single option, so row 2 becomes 0.
  expect(choose(tree, [0, 2], 0, 1, false)).toEqual([1, 0])
  expect(choose(tree, [1, 0], 0, 0, false)).toEqual([0, 0])
})

test('with `changeToFirst` every wheel to the right returns to its first row', () => {
  const deep = pickerTree([{a: [{b: ['c', 'd']}, {e: ['f', 'g']}]}])
  expect(choose(deep, [0, 1, 1], 1, 1, true)).toEqual([0, 1, 0])
  expect(choose(deep, [0, 1, 1], 1, 0, false)).toEqual([0, 0, 1])
})

test('a selection beyond the last row is moved to it', () => {
  // The missing second column is filled with 0, even though it has no options here.
  expect(withinWheels(tree, [7])).toEqual([2, 0])
})
