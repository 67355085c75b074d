import {expect, test, vi} from 'vitest'
import {
  validateContactName,
  validateContactPhone,
  validateContentDescription,
  validateContentValue,
} from './contactRules'
import {locateHouse} from './destination/locateHouse'
import {formatDeptoLine, ShipmentDraft} from './ShipmentDraft'

const place = {latitude: -33, longitude: -70}

test.each([
  ['that was typed', 'Av. Providencia', '', 'Av. Providencia 845, Santiago', '845'],
  ['that was found', 'Av. Providencia', '55', 'Av. Providencia 55, Santiago', '55'],
  ['beside a street that is called by a number', 'Pasaje 12', '', 'Pasaje 12 845, Santiago', '845'],
])('a parcel goes to the house number %s', (_, street, number, address, streetNumber) => {
  const draft = new ShipmentDraft()
  draft.setAddress({...place, street, number, commune: 'Santiago'})
  if (!number) draft.editAddress({number: '845'})
  draft.confirmAddress()
  expect(draft.destination).toMatchObject({address, streetNumber})
})

test('choosing the same street again, with its number, keeps the flat; another street clears it', () => {
  const draft = new ShipmentDraft()
  const street = {...place, street: 'Av. Vicuña Mackenna', number: '', commune: 'Santiago'}
  const typed = {unit: 'Depto 402', reference: 'Portón verde'}
  draft.setAddress(street)
  draft.editAddress({...typed, number: '1234'})
  draft.setAddress({...street, number: '1230'})
  expect(draft.address).toMatchObject({...typed, street: 'Av. Vicuña Mackenna 1230, Santiago', number: '1230'})
  draft.setAddress({...street, commune: 'Ñuñoa'})
  expect(draft.address).toMatchObject({unit: '', reference: '', number: ''})
})

test('the checkout names a flat once, however it was typed', () => {
  const typed = ['1202', 'B12', 'Depto 1202', 'Of. 3', '']
  expect(typed.map(formatDeptoLine)).toEqual(['Dpto. 1202', 'Dpto. B12', 'Depto 1202', 'Of. 3', ''])
})

const house = {latitude: -33.5, longitude: -70.5}

test.each([
  ['is searched for when the user has typed its number', '', [{placeId: 'house', types: []}], house],
  ['is that of its street when the number is unknown', '', [], place],
  ['is kept when the search has found the number', '55', [{placeId: 'house', types: []}], place],
])('the location of a house %s', async (_, number, found, expected) => {
  const draft = new ShipmentDraft()
  draft.setAddress({...place, street: 'Av. Providencia', number, commune: 'Santiago'})
  if (!number) draft.editAddress({number: '845'})
  const suggestPlaces = vi.fn(() => Promise.resolve(found))
  await locateHouse(draft, {suggestPlaces, findPlace: () => Promise.resolve(house)})
  if (!number) expect(suggestPlaces).toHaveBeenCalledWith('Av. Providencia 845, Santiago', expect.anything())
  draft.confirmAddress()
  expect(draft.destination?.place).toEqual(expected)
})

test('a house with an unknown number does not keep the location of the former number', async () => {
  const draft = new ShipmentDraft()
  draft.setAddress({...place, street: 'Av. Providencia', number: '', commune: 'Santiago'})
  const places = {'Av. Providencia 845, Santiago': house, 'Av. Providencia, Santiago': place}
  const search = {
    suggestPlaces: async (address: string) => (address in places ? [{placeId: address, types: []}] : []),
    findPlace: async (id: string) => places[id as keyof typeof places],
  }
  for (const [number, expected] of [
    ['845', house],
    ['99999', place],
  ] as const) {
    draft.editAddress({number})
    await locateHouse(draft, search)
    expect(draft.place).toEqual(expected)
  }
})

test.each([
  [validateContactName, ['Ana', 'José Pérez', 'Juan 2', "O'Brien", 'Ana-María'], ['', 'Al', ' Ana', 'Ana!']],
  [validateContactPhone, ['56911111111'], ['', '5691111111', '5691111111a']],
  [validateContentDescription, ['Ropa'], ['', 'Pan', ' Ropa']],
  [validateContentValue, ['$1', '$3.000.000'], ['', '$', '$0', '$3.000.001']],
])('%o', (rule, right, wrong) => {
  expect(right.filter(rule)).toEqual([])
  expect(wrong.filter(text => !rule(text))).toEqual([])
})

test('the text for one kind of destination is kept while the user looks at the other kind', () => {
  const draft = new ShipmentDraft()
  draft.setAddress({...place, street: 'Los Aromos', number: '', commune: 'Ñuñoa'})
  expect(draft.hasDestinationText).toBe(false)
  draft.editAddress({number: '12'})
  draft.chooseDelivery('nimboPoint')
  expect(draft.hasDestinationText).toBe(false)
  draft.setLandmark('Valdivia', {latitude: -39, longitude: -73})
  draft.chooseDelivery('address')
  expect(draft.hasDestinationText).toBe(true)
  draft.confirmAddress()
  expect(draft.destination).toMatchObject({address: 'Los Aromos 12, Ñuñoa', streetNumber: '12', place})
})
