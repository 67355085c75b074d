/*
 * Checks the whole path from a year's kilograms to the text on the cards, for the three
 * equivalences in their listed order.
 */
import {expect, test} from 'vitest'
import {annualQuantity, formatEquivalenceQuantity, loadCarbonEquivalences} from './equivalences'

test.each([
  [12.34, ['103 botellas', '1 árboles', '0,4 kg']],
  [24.7, ['206 botellas', '3 árboles', '0,8 kg']],
  [0, ['0 botellas', '0 árboles', '0,0 kg']],
])('%s kilograms in a year', (kilograms, shown) => {
  // Rounds twice, as the code under test does: 12.34 kg gives 102.905 bottles, then 102.9, shown
  // as 103.
  const quantities = loadCarbonEquivalences().map(
    ({unit, factor}) => `${formatEquivalenceQuantity(unit, annualQuantity(kilograms, factor))} ${unit}`,
  )
  expect(quantities).toEqual(shown)
})
