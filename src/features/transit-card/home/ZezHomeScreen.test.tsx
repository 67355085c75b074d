import {act, fireEvent, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {dropUser} from '@/session/perUser'
import {guestCard, transitCards} from '../TransitCardStore'
import {getZezUserData} from '../zezApi'
import {ZezHomeScreen} from './ZezHomeScreen'

vi.mock('../zezApi', () => ({getZezUserData: vi.fn(), getZezCardTopUps: async () => ({kind: 'answer', data: []})}))
const pauseTaps = vi.hoisted(() => vi.fn())
vi.mock('@/design/useTapPause', () => ({useTapPause: () => ({pauseTaps, pausedTaps: {}})}))

afterEach(dropUser)

const transaccionFechaUtc = Date.now() / 1000 - 60
const cargas = [{transaccionId: 'a', montoRecarga: 1740, transaccionFechaUtc, tipoRecarga: 'RA'}]
const toppedUp = {...guestCard('1', 'Mía'), cargas}

function answerWith(...tarjetas: object[]) {
  const data = {tarjetas, promociones: [], tyc: undefined, status_zez: {}}
  vi.mocked(getZezUserData).mockImplementation(async () => ({kind: 'answer', data}) as never)
}

test('the notice about the totem stays closed when the cards are loaded again, until the user returns', async () => {
  answerWith(toppedUp)
  showPage(<ZezHomeScreen />)
  fireEvent.click(await screen.findByLabelText('Cerrar aviso'))
  await transitCards().refresh()
  expect(screen.queryByText(/Recuerda activar/)).toBeNull()
  void transitCards().comeBack()
  expect(await screen.findByText(/Recuerda activar/)).toBeTruthy()
})

test('taps pause when the notice moves the cards, but not when a swipe to another card shows it', async () => {
  answerWith(guestCard('2', 'Otra'), toppedUp)
  showPage(<ZezHomeScreen />)
  await screen.findByText('Otra')
  pauseTaps.mockClear()
  act(() => transitCards().select(transitCards().cards[1]))
  const close = screen.getByLabelText('Cerrar aviso')
  expect(pauseTaps).not.toHaveBeenCalled()
  fireEvent.click(close)
  expect(pauseTaps).toHaveBeenCalledOnce()
})
