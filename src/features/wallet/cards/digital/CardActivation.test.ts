import {afterEach, expect, test, vi} from 'vitest'
import {AmplitudService} from '../../../../platform/analytics'
import {dropUser} from '../../../../session/perUser'
import type {Card} from '../cardRecords'
import {createDigitalCard, fetchCard, type CardAnswer} from '../cardsApi'
import {findNewCard} from '../ownCards'
import {cardActivation} from './CardActivation'

vi.mock('../../../pin', () => ({requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('../../WalletStore', () => {
  const home = {configuracion: {terminosCondicionesTarjetaDigital: {version: 1}}}
  return {wallet: () => ({home, personalAccount: {cuentaId: '7'}, refresh: async () => 'ready'})}
})
vi.mock('../cardEvents', () => ({}))
vi.mock('../cardsApi', () => ({
  createDigitalCard: vi.fn(),
  fetchCard: vi.fn(),
  fetchDigitalIntroduction: async () => ({}),
}))
vi.mock('../ownCards', () => ({findNewCard: vi.fn()}))

afterEach(dropUser)

const value = {} as Card
test.each<[CardAnswer<Card>, string, string, string]>([
  [{kind: 'ready', value, message: 'Tarjeta lista'}, 'ready', '200', 'Tarjeta lista'],
  [{kind: 'ready', value, message: ''}, 'ready', '200', 'Tarjeta activada correctamente'],
  [{kind: 'refused', code: '404', message: 'No'}, 'lost', '404', '[POLLING-ERROR] Error en activar la tarjeta.'],
  [{kind: 'unanswered', code: '408', message: ''}, 'lost', '408', '[API-ERROR] Error en _pollingGetCardInformation'],
])('the end of an activation is reported as its issuer told it: %o', async (answer, status, status_code, reason) => {
  vi.mocked(fetchCard).mockResolvedValue(answer)
  cardActivation().follow({cuentaId: '7', tarjetaId: 'uno'})
  await vi.waitFor(() => expect(cardActivation().status).toBe(status))
  expect(AmplitudService.logEvent).toHaveBeenLastCalledWith('resultadoAsignacionTarjetaDigital', {
    status_code,
    respuesta_asignacion: reason,
  })
})

test.each([
  ['is there all the same is waited for', {cuentaId: '7', tarjetaId: 'uno'}, 'ready'],
  ['is not there can be asked for again', undefined, 'refused'],
])('a card whose making nobody has confirmed and that %s', async (_, card, status) => {
  vi.mocked(createDigitalCard).mockResolvedValue({code: '408', isAnswered: false})
  vi.mocked(findNewCard).mockResolvedValue(card as never)
  vi.mocked(fetchCard).mockResolvedValue({kind: 'ready', value, message: ''})
  await cardActivation().create({isRetry: true})
  await vi.waitFor(() => expect(cardActivation().status).toBe(status))
})
