/*
 * Checks the promotion rules with small carts and a fixed clock. The raw fields of each case pass
 * through readPromotion first, so its defaults and its handling of lists are tested along the way.
 * The result goes either to applyPromotions, whose discounts are compared in order, or to
 * isPromotionValidNow.
 */
import {expect, test} from 'vitest'
import {applyPromotions} from './discounts'
import {isPromotionValidNow, readPromotion} from './promotion'

/**
 * The defaults describe a pack: two units of A for 1000. The changes replace whole top-level
 * fields before reading, so a case that alters grupoSKU1 must give both sku and cantidad.
 */
const promotion = (changes: object) => ({
  ...readPromotion({
    glosa: 'Promo',
    tipoPromocion: 1,
    prioridad: 1,
    precio: 1000,
    delta: 0,
    tieneDias: false,
    tieneHorario: false,
    grupoSKU1: {sku: ['A'], cantidad: 2},
    ...changes,
  }),
  catalogoId: 'P1',
})
const cart = (...lines: [sku: string, units: number, price: number][]) =>
  lines.map(([sku, units, price]) => ({sku, units, price}))

// In the combo, 2 × 700 + 500 = 1900 against a price of 1000 leaves a discount of 900. In the case
// with tipoPromocion 3, the expected 300 is B's price of 500 less the delta of 200. Where nothing
// may be applied, the list is empty and holds no zero.
test.each([
  ['a pack as often as there are enough', {}, cart(['A', 2, 700], ['A', 3, 900]), [400, 400]],
  [
    'a group filled by several products',
    {grupoSKU1: {sku: ['A', 'B'], cantidad: 3}},
    cart(['B', 3, 600], ['A', 2, 600]),
    [800],
  ],
  [
    'a combo needs both groups',
    {tipoPromocion: 2, grupoSKU2: {sku: ['B'], cantidad: 1}},
    cart(['A', 2, 700], ['B', 1, 500]),
    [900],
  ],
  ['a combo without its second group', {tipoPromocion: 2}, cart(['A', 9, 700]), []],
  [
    'a product cannot stand in both groups at once',
    {tipoPromocion: 2, grupoSKU1: {sku: ['A'], cantidad: 1}, grupoSKU2: {sku: ['A'], cantidad: 1}},
    cart(['A', 1, 1200]),
    [],
  ],
  [
    'the second one for less',
    {tipoPromocion: 3, delta: 200, grupoSKU1: {sku: ['A'], cantidad: 1}, grupoSKU2: {sku: ['B'], cantidad: 1}},
    cart(['A', 1, 700], ['B', 1, 500]),
    [300],
  ],
  ['a price above the usual one', {precio: 5000}, cart(['A', 2, 700]), []],
  ['an unknown kind', {tipoPromocion: 4}, cart(['A', 2, 700]), []],
])('%s', (_, changes, lines, discounts) => {
  const {applied} = applyPromotions(lines, [promotion(changes)])
  expect(applied.map(({descuento}) => descuento)).toEqual(discounts)
})

test('the next promotion uses the products that are left, and the limit is fifty applications', () => {
  const single = promotion({precio: 100, grupoSKU1: {sku: ['A'], cantidad: 1}})
  const many = applyPromotions(cart(['A', 60, 200]), [single])
  expect(many).toMatchObject({isLimited: true, applied: {length: 50}})
  // The pack takes two of the three units and saves 1400 - 1000 = 400. The last unit is left for
  // the single one, which saves 700 - 100 = 600.
  const both = applyPromotions(cart(['A', 3, 700]), [promotion({}), single])
  expect(both.applied.map(({descuento}) => descuento)).toEqual([400, 600])
})

// A Sunday.
const now = new Date(2026, 2, 8, 13, 30)

// On Mondays fails because the location's LUNES replaces the general DOMINGO. Without listaHorario
// the list is empty, so no hour matches. A start equal to now doesn't count as begun yet.
test.each([
  ['always', {}, true],
  ['on Sundays', {tieneDias: true, listaDias: {listaDiasUbicacion: [], dias: ['DOMINGO']}}, true],
  ['on Mondays', {tieneDias: true, listaDias: {listaDiasUbicacion: [{dias: ['LUNES']}], dias: ['DOMINGO']}}, false],
  ['at lunch', {tieneHorario: true, listaHorario: {listaHorarioUbicacion: [], horario: [12, 13]}}, true],
  ['at an hour that nobody has named', {tieneHorario: true}, false],
  ['from now on', {fechaInicio: now.toISOString()}, false],
  ['until tomorrow', {fechaInicio: '2026-03-01T00:00:00Z', fechaFin: '2026-03-09T00:00:00Z'}, true],
])('valid %s', (_, changes, isValid) => {
  expect(isPromotionValidNow(promotion(changes), now)).toBe(isValid)
})

// With a date read as midnight UTC, a phone three hours behind would start the promotion at 21:00
// on the 8th, and the check at 22:00 would wrongly pass.
test('a promotion whose first day has no time begins at midnight on the phone', () => {
  const first = promotion({fechaInicio: '2026-03-09'})
  const times = [new Date(2026, 2, 8, 22), new Date(2026, 2, 9, 0, 1)]
  expect(times.map(time => isPromotionValidNow(first, time))).toEqual([false, true])
})
