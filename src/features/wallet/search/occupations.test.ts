/*
 * Checks that feminine forms, several words, other capitals and a trailing space still lead to
 * exactly one listed occupation.
 */
import {expect, test} from 'vitest'
import {findOccupations} from './occupations'

test.each([
  ['enfermera', ['Enfermero/a']],
  ['Empleada pública', ['Empleado/a público/a']],
  ['ingeniero civil', ['Ingeniero/a civil']],
  ['vendedora ', ['Vendedor/a']],
  ['actriz', ['Actor o actriz']],
])('a search for "%s" finds %j', (typed, found) => {
  expect(findOccupations(typed)).toEqual(found)
})
