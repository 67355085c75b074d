/*
 * Checks the rules that decide when a step of the business form is complete and what its address
 * turns into in the request, starting each test from a fresh form whose business and address steps
 * are complete.
 */
import {beforeEach, expect, test} from 'vitest'
import {BusinessForm} from './BusinessForm'

let form: BusinessForm
beforeEach(() => {
  form = new BusinessForm()
  form.change('business', {rut: '760864285', name: 'Panadería Sol SpA', trade: 'Panadería'})
  form.change('address', {street: 'Los Olmos', number: '12'})
})

// Each row breaks one rule of a step that was complete before. The RUT 760864284 differs from the
// valid 760864285 only in its check digit.
test.each([
  ['business', {rut: '760864284'}],
  ['business', {trade: ' '}],
  ['address', {street: ''}],
  ['address', {number: ' '}],
] as const)('the step "%s" is incomplete with %j', (step, changes) => {
  expect(form.isComplete(step)).toBe(true)
  form.change(step, changes)
  expect(form.isComplete(step)).toBe(false)
})

test('an address without a number is complete, but the question about taxes has to be answered', () => {
  form.change('address', {number: '', hasNoNumber: true})
  expect(form.isComplete('address')).toBe(true)
  form.change('taxes', {isTrue: true})
  expect(form.isComplete('taxes')).toBe(false)
  form.change('taxes', {abroad: false})
  expect(form.isComplete('taxes')).toBe(true)
})

test('the address is sent as the search returned it, without the separate number and flat', () => {
  // Nothing has answered the tax question here, so tax_extranjero comes out as false from
  // undefined.
  form.change('address', {flat: 'Local 3 '})
  expect(form.request.dataComercio).toMatchObject({direccion: 'Los Olmos', tax_extranjero: false})
})
