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

test('a home that was kept without a number has none, whatever the name of its street', () => {
  const form = new ContactDataForm({...stored, direccion: 'Calle 10 Oriente, Talca'})
  expect(form).toMatchObject({number: '', hasNoNumber: true, canConfirm: true})
  expect(form.data.numeroDireccion).toBe('S/N')
})

test('a home needs a number, or the word that it has none; another address brings its own', () => {
  const form = new ContactDataForm({...stored, direccion: 'Parcela Los Aromos, Paine', numeroDireccion: ''})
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
