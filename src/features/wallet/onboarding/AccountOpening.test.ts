import {expect, test, vi} from 'vitest'
import {AccountOpening} from './AccountOpening'

vi.mock('../search/searchPages', () => ({otherOccupation: 'Otra ocupación'}))

test('the shorter way takes any occupation, and tells of taxes abroad', () => {
  const opening = new AccountOpening()
  opening.begin(true)
  opening.data.chooseAddress('Los Olmos 1234, Ñuñoa')
  opening.data.typeOccupation('Luthier ')
  opening.setPaysTaxesAbroad(true)
  expect(opening.registration).toMatchObject({
    direccion: 'Los Olmos 1234, Ñuñoa',
    numeroDireccion: '1234',
    profesion: 'Luthier',
    pagaImpuestosEnChile: 0,
  })
})
