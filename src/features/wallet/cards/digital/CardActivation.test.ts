/*
 * Takes the activation of a digital card through its request, a lost response, the retry and the
 * wait for the issuer, with the API, the wallet and the PIN mocked. The tests read the progress
 * from `status`. `mocks.home` is shared by all of them through the mocked wallet: the last test
 * replaces it, and its retry puts it back.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {AmplitudService} from '@/platform/analytics'
import {dropUser} from '@/session/perUser'
import {notMade} from '@/network/change'
import type {Answer} from '@/network/operation'
import type {Card} from '../cardRecords'
import {createDigitalCard, fetchCard, type IssuedCard} from '../cardsApi'
import {findNewCard} from '../ownCards'
import {wallet} from '../../WalletStore'
import {cardActivation} from './CardActivation'

vi.mock('@/features/pin', () => ({requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'})}))
/**
 * Vitest runs mock factories before the module's own constants exist, so state that they share
 * with the tests has to be hoisted with them. The version may be undefined for the test of unread
 * terms.
 */
const mocks = vi.hoisted(() => ({
  home: {configuracion: {terminosCondicionesTarjetaDigital: {version: 1 as number | undefined}}},
}))
vi.mock('../../WalletStore', () => ({
  // Builds a new object on each call and reads `mocks.home` at that moment, so a replaced home is
  // seen by the next caller.
  wallet: () => ({
    home: mocks.home,
    personalAccount: {cuentaId: '7'},
    // Reports success but changes nothing; the home differs only when a test replaces it.
    refresh: async () => 'ready',
    refreshQuietly: async () => 'ready',
  }),
}))
vi.mock('../cardEvents', () => ({logCardView: vi.fn(), logNamedControl: vi.fn()}))
vi.mock('../cardsApi', () => ({
  createDigitalCard: vi.fn(),
  fetchCard: vi.fn(),
  fetchDigitalIntroduction: async () => ({}),
  maxTextSeconds: 2,
}))
vi.mock('../ownCards', () => ({findNewCard: vi.fn()}))

afterEach(dropUser)

const ready = (message: string): Answer<IssuedCard> => ({kind: 'answer', data: {card: {} as Card, message}})

// An empty message is replaced by a standard text. A failure with an issuer's code reports that
// code as a polling error, and one without it reports the HTTP status, here 408, as an API error.
test.each<[Answer<IssuedCard>, string, string, string]>([
  [ready('Tarjeta lista'), 'ready', '200', 'Tarjeta lista'],
  [ready(''), 'ready', '200', 'Tarjeta activada correctamente'],
  [{...notMade, code: '404'}, 'lost', '404', '[POLLING-ERROR] Error en activar la tarjeta.'],
  [{kind: 'lost', status: 408}, 'lost', '408', '[API-ERROR] Error en _pollingGetCardInformation'],
])('analytics receives the issuer’s result of an activation: %o', async (answer, status, status_code, reason) => {
  vi.mocked(fetchCard).mockResolvedValue(answer)
  cardActivation().follow({cuentaId: '7', tarjetaId: 'uno'})
  // `follow` is not awaited, so the status is polled until the mocked answer has arrived.
  await vi.waitFor(() => expect(cardActivation().status).toBe(status))
  expect(AmplitudService.logEvent).toHaveBeenLastCalledWith('resultadoAsignacionTarjetaDigital', {
    status_code,
    respuesta_asignacion: reason,
  })
})

test.each([
  ['found if it exists', {cuentaId: '7', tarjetaId: 'uno'}, 1],
  ['requested again if it does not exist', undefined, 2],
])('after a lost response a new card is %s', async (_, card, orders) => {
  // The reset also clears the calls counted in the row before. The first request is lost and later
  // ones succeed, so the total is 1 if the retry finds the card and 2 if it has to order again.
  vi.mocked(createDigitalCard)
    .mockReset()
    .mockResolvedValueOnce({kind: 'lost'})
    .mockResolvedValue({kind: 'answer', data: 'uno'})
  vi.mocked(findNewCard).mockResolvedValue(card as never)
  vi.mocked(fetchCard).mockResolvedValue(ready(''))
  await cardActivation().create()
  expect(cardActivation().status).toBe('lost')
  await cardActivation().retry()
  // An old card that was there before the first request is not the new one.
  expect(findNewCard).toHaveBeenLastCalledWith('D', wallet().home)
  await vi.waitFor(() => expect(cardActivation().status).toBe('ready'))
  expect(createDigitalCard).toHaveBeenCalledTimes(orders)
})

test('terms that could not be read at first are accepted by the retry that loads them', async () => {
  const {home} = mocks
  mocks.home = {configuracion: {terminosCondicionesTarjetaDigital: {version: undefined}}}
  vi.mocked(createDigitalCard).mockReset().mockResolvedValue({kind: 'answer', data: 'uno'})
  // Plays the part of a look that loads the wallet: it restores the home with version 1 and,
  // through `void`, returns no card. The retry therefore goes on to request one, with the version
  // that it reads only now.
  vi.mocked(findNewCard).mockImplementation(async () => void (mocks.home = home))
  await cardActivation().create()
  expect(cardActivation().status).toBe('refused')
  await cardActivation().retry()
  expect(createDigitalCard).toHaveBeenCalledWith('7', 1)
})
