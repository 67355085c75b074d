import {expect, test} from 'vitest'
import type {AvailableProduct} from '../pump/pumpRecords'
import {SelfServiceSelectionController} from './SelfServiceSelectionController'

test('the user needs an amount and a fuel to continue; only the last typed amount is added to the options', () => {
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
