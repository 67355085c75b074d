/*
 * Fills in a short registration and checks the data for the back end: the house number comes from
 * the address, and the typed occupation loses its trailing space.
 */
import {expect, test, vi} from 'vitest'
import {AccountOpening} from './AccountOpening'

// The short registration selects this entry by itself, which makes the typed occupation count.
vi.mock('../search/searchPages', () => ({otherOccupation: 'Otra ocupación'}))

test('the shorter registration accepts any occupation, and sends whether the user pays taxes abroad', () => {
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
