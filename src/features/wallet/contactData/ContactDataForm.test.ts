import {expect, test, vi} from 'vitest'
import {ContactDataForm, streetNumberFromAddress} from './ContactDataForm'

vi.mock('../search/searchPages', () => ({otherOccupation: 'Otra ocupación'}))

const stored = {
  direccion: 'Los Olmos 1234, Ñuñoa',
  numeroDireccion: 'S/N',
  profesion: 'Arquitecta',
  profesionOtroFlag: false,
  numeroDpto: '',
}

test.each([
  ['Av. Central 455, Maipú', '455'],
  ['Camino sin nombre', ''],
  ['Camino 7', ''],
  ['Pasaje 4 Norte, Arica', ''],
])('the street number of "%s" is "%s"', (address, number) => {
  expect(streetNumberFromAddress(address)).toBe(number)
})

test('a home without a number whose address has one takes it from there', () => {
  const form = new ContactDataForm(stored)
  expect(form).toMatchObject({number: '1234', isNumberGiven: true, hasNoNumber: false, canConfirm: true})
})

test('a home needs a number, or the word that it has none; another address brings its own', () => {
  const form = new ContactDataForm({...stored, direccion: 'Parcela Los Aromos, Paine'})
  expect(form.canConfirm).toBe(false)
  form.toggleNoNumber()
  expect(form.data.numeroDireccion).toBe('S/N')

  form.chooseAddress('Av. Central 455, Maipú')
  expect(form.data).toMatchObject({direccion: 'Av. Central 455, Maipú', numeroDireccion: '455'})
  form.chooseAddress('Camino sin nombre')
  expect(form.canConfirm).toBe(false)
})

test('an occupation that is not on the list is typed', () => {
  const form = new ContactDataForm(stored)
  form.chooseOccupation('Otra ocupación')
  expect(form.canConfirm).toBe(false)
  form.typeOccupation('Luthier ')
  expect(form.data).toMatchObject({profesion: 'Luthier', profesionOtroFlag: true})
})
