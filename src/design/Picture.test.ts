/*
 * Guards the link between file names in the source and the drawings that stand for them. The first
 * test scans the code for quoted picture names and looks up their keys, the second checks that
 * catalogue entries use existing parts and yield real shapes, and the third covers names without
 * an entry. A new picture name therefore needs an entry, or the first test lists it with its file.
 */
import {readdirSync, readFileSync} from 'node:fs'
import {expect, test} from 'vitest'
import {catalogue, findPicture, isListed} from './pictures/catalogue'
import {kinds} from './pictures/draw'
import {pictureKey} from './pictures/drawing'
import {icons} from './pictures/icons'
import {badges, objects} from './pictures/objects'
import {startPictures} from './pictures/start'

test('every picture name in the source code has a drawing', () => {
  const source = new URL('../', import.meta.url)
  const files = readdirSync(source, {recursive: true, encoding: 'utf8'}).filter(file => /\.tsx?$/.test(file))
  const undrawn = files
    .filter(file => !/\.test\.|design\/pictures\//.test(file))
    .flatMap(file => {
      // Files in the back end's own folder are drawn by the back end.
      const named = readFileSync(new URL(file, source), 'utf8').matchAll(
        /(?<!\}recursos\/\w+)['"`/]([\w-]+\.(?:svg|png|jpe?g|webp))['"`]/g,
      )
      return [...named].map(([, name]) => `${name} in ${file}`)
    })
    .filter(line => {
      // Cuts "a.svg in b.tsx" back to "a.svg"; the pattern above admits no spaces in names.
      const key = pictureKey(line.split(' ')[0]!)
      return !(key in startPictures || isListed(key))
    })
  expect(undrawn).toEqual([])
})

test('every entry of the catalogue returns a drawing, from existing objects and icons', () => {
  const words = new Set([...Object.keys(objects), ...Object.keys(badges), 'faded', 'floating', 'scanning', 'turning'])
  const unknown = Object.entries(catalogue).filter(([, entry]) => {
    // Entries that are not strings have no words to check, but the loop below still draws them.
    if (typeof entry !== 'string') return false
    const [first = '', ...rest] = entry.split(' ')
    // In a marker entry the icon is the third word, hence `rest[1]`.
    if (first === 'marker') return !icons[rest[1]!]
    if (first === 'object' || first === 'scene')
      return !rest
        .join(' ')
        .replace(/ in \w+/, '')
        .split(' ')
        .every(word => words.has(word))
    return !(first in kinds || first in icons)
  })
  expect(unknown).toEqual([])
  for (const key of Object.keys(catalogue)) {
    const [, , still, moving] = findPicture(key)
    // Both layers count together, since a drawing may have its shapes only in the moving one.
    expect(still + (moving?.svg ?? ''), key).toMatch(/<(path|rect|circle)/)
    expect(still, key).not.toMatch(/undefined|NaN/)
  }
})

test('a picture without an entry is guessed from its name', () => {
  expect(findPicture('my_new_card_picture')).toEqual(findPicture('card_generic'))
  expect(findPicture('xyz')[2]).toContain('<path')
})
