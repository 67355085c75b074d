/*
 * Checks the place search and the tile drawing directly, without a server. A search result is
 * followed by its id and by its own description, and both must lead back to the same spot.
 */
import {expect, test} from 'vitest'
import {drawTile} from './drawTile'
import {findPlace, searchPlaces} from './searchPlaces'

test('a street is found without accents and with its number, and each suggestion leads to its place', () => {
  const [found] = searchPlaces('avenida vicuna mackenna 1300')
  expect(found?.description).toMatch(/^Avenida Vicuña Mackenna 1300, .*, Chile$/)
  expect(findPlace(found!.id)?.spot).toEqual(found!.spot)
  expect(searchPlaces(found!.description, {most: 1})[0]?.spot).toEqual(found!.spot)
})

test('towns come before the streets that bear their name', () => {
  expect(searchPlaces('rancagua')[0]?.description).toBe('Rancagua, Chile')
  expect(searchPlaces('xyzzy')).toEqual([])
})

test('a tile can be drawn for every part of the country', () => {
  // One tile at each of four zoom levels. The `s` flag lets the pattern span line breaks in the
  // drawing.
  for (const [z, x, y] of [
    [3, 2, 4],
    [10, 311, 614],
    [15, 9955, 19669],
    [19, 159280, 314710],
  ] as const)
    expect(drawTile(z, x, y)).toMatch(/^<svg .*<\/svg>$/s)
})
