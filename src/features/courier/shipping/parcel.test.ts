import {expect, test} from 'vitest'
import {
  validateContactName,
  validateContactPhone,
  validateContentDescription,
  validateContentValue,
} from './contactRules'
import {ShipmentDraft} from './ShipmentDraft'
import {extractStreetNumber, withStreetNumber} from './streetNumber'

test.each([
  ['Av. Providencia, Santiago', '1234', 'Av. Providencia 1234, Santiago', '1234'],
  ['Av. Providencia 55, Santiago', '77', 'Av. Providencia 55, Santiago', '55'],
  ['Calle 10 Oriente, Talca', '8', 'Calle 10 Oriente 8, Talca', '8'],
])('an address has one number: %s and %s', (street, number, address, found) => {
  expect(withStreetNumber(street, number)).toBe(address)
  expect(extractStreetNumber(address)).toBe(found)
})

test.each([
  [validateContactName, ['Ana', 'José Pérez', 'Juan 2'], ['', 'Al', ' Ana', "O'Brien", 'Ana-María']],
  [validateContactPhone, ['56911111111'], ['', '5691111111', '5691111111a']],
  [validateContentDescription, ['Ropa'], ['', 'Pan', ' Ropa']],
  [validateContentValue, ['$1', '$3.000.000'], ['', '$', '$0', '$3.000.001']],
])('%o', (rule, right, wrong) => {
  expect(right.filter(rule)).toEqual([])
  expect(wrong.filter(text => !rule(text))).toEqual([])
})

test('what was typed for one kind of destination stays when the other is looked at', () => {
  const draft = new ShipmentDraft()
  const place = {latitude: -33, longitude: -70}
  draft.setAddress({...place, street: 'Los Aromos', number: '', commune: 'Ñuñoa'})
  expect(draft.hasDestinationText).toBe(false)
  draft.editAddress({number: '12'})
  draft.chooseDelivery('nimboPoint')
  expect(draft.hasDestinationText).toBe(false)
  draft.chooseDelivery('address')
  expect(draft.hasDestinationText).toBe(true)
  draft.confirmAddress()
  expect(draft.destination).toMatchObject({address: 'Los Aromos 12, Ñuñoa', streetNumber: '12', place})
})
