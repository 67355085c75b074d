/*
 * Checks which part of a product's code picks its drawing, by comparing whole SVG texts.
 */
import {expect, test} from 'vitest'
import {drawResource} from './drawResource'

const product = (code: string) => drawResource(`imagenes-pr/${code}.svg`)

test.each([
  ['its own name', 'empanada_de_pino__empanadas_y_pizzas', 'empanada'],
  ['its section, if its name says nothing', 'del_dia__hotdog', 'hotdog'],
])('a product is drawn by %s', (_, code, thing) => {
  expect(product(code)).toBe(product(thing))
  // Without this, two codes with the same default drawing would pass.
  expect(product(code)).not.toBe(product('unknown'))
})
