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
])('the house number of "%s" is "%s"', (address, number) => {
  expect(streetNumberFromAddress(address)).toBe(number)
})

test('an address that was stored without a number has none, even if its street name contains one', () => {
  const form = new ContactDataForm({...stored, direccion: 'Calle 10 Oriente, Talca'})
  expect(form).toMatchObject({number: '', hasNoNumber: true, canConfirm: true})
  expect(form.data.numeroDireccion).toBe('S/N')
})

test('an address needs a number or the check mark for none; a new address sets its own number', () => {
  const form = new ContactDataForm({...stored, direccion: 'Parcela Los Aromos, Paine', numeroDireccion: ''})
  expect(form.canConfirm).toBe(false)
  form.toggleNoNumber()
  expect(form.data.numeroDireccion).toBe('S/N')

  form.chooseAddress('Av. Central 455, Maipú')
  expect(form.data).toMatchObject({direccion: 'Av. Central 455, Maipú', numeroDireccion: '455'})
  form.chooseAddress('Camino sin nombre')
  expect(form.canConfirm).toBe(false)
})

test('a number that was typed before the address stays if the address has none', () => {
  const form = new ContactDataForm({...stored, direccion: '', numeroDireccion: ''})
  form.setNumber('1208')
  form.chooseAddress('Avenida Providencia, Santiago')
  expect(form.data.numeroDireccion).toBe('1208')
})

test('an occupation that is not in the list has to be typed', () => {
  const form = new ContactDataForm(stored)
  form.chooseOccupation('Otra ocupación')
  expect(form.canConfirm).toBe(false)
  form.typeOccupation('Luthier ')
  expect(form.data).toMatchObject({profesion: 'Luthier', profesionOtroFlag: true})
})
