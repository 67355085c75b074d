import {fireEvent, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {guestCard, transitCards} from '../TransitCardStore'
import {getZezUserData} from '../zezApi'
import {ZezHomeScreen} from './ZezHomeScreen'

vi.mock('../zezApi', () => ({getZezUserData: vi.fn(), getZezCardTopUps: async () => ({kind: 'answer', data: []})}))

test('the notice about the totem stays closed when the cards are loaded again, until the user returns', async () => {
  const transaccionFechaUtc = Date.now() / 1000 - 60
  const cargas = [{transaccionId: 'a', montoRecarga: 1740, transaccionFechaUtc, tipoRecarga: 'RA'}]
  const data = {tarjetas: [{...guestCard('1', 'Mía'), cargas}], promociones: [], tyc: undefined, status_zez: {}}
  vi.mocked(getZezUserData).mockImplementation(async () => ({kind: 'answer', data}) as never)
  showPage(<ZezHomeScreen />)
  fireEvent.click(await screen.findByLabelText('Cerrar aviso'))
  await transitCards().refresh()
  expect(screen.queryByText(/Recuerda activar/)).toBeNull()
  void transitCards().comeBack()
  expect(await screen.findByText(/Recuerda activar/)).toBeTruthy()
})
