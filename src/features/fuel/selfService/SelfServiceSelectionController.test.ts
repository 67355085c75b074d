import {expect, test} from 'vitest'
import type {AvailableProduct} from '../pump/pumpRecords'
import {SelfServiceSelectionController} from './SelfServiceSelectionController'

test('an amount and a fuel lead on; one typed amount at a time stands among the others', () => {
  const selection = new SelfServiceSelectionController()
  selection.selectProduct({codigoProducto: '5'} as AvailableProduct)
  expect(selection.canContinue).toBe(false)
  selection.toggleAmountOption(10_000)
  expect(selection.canContinue).toBe(true)
  selection.toggleAmountOption(10_000)
  expect(selection.canContinue).toBe(false)

  selection.applyCustomAmount(25_000)
  selection.applyCustomAmount(40_000)
  expect(selection).toMatchObject({options: [10_000, 20_000, 30_000, 40_000], amount: 40_000, canContinue: true})
  selection.applyCustomAmount(20_000)
  expect(selection).toMatchObject({options: [10_000, 20_000, 30_000, 40_000], amount: 20_000})
})
