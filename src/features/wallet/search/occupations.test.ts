import {expect, test} from 'vitest'
import {findOccupations} from './occupations'

test.each([
  ['enfermera', ['Enfermero/a']],
  ['Empleada pública', ['Empleado/a público/a']],
  ['ingeniero civil', ['Ingeniero/a civil']],
  ['vendedora ', ['Vendedor/a']],
  ['actriz', ['Actor o actriz']],
])('whoever types "%s" finds it', (typed, found) => {
  expect(findOccupations(typed)).toEqual(found)
})
