import {afterEach, expect, test, vi} from 'vitest'
import {AmplitudService} from '../../../../platform/analytics'
import {dropUser} from '../../../../session/perUser'
import {fetchCard, type CardAnswer} from '../cardsApi'
import type {Card} from '../cardRecords'
import {cardActivation} from './CardActivation'

vi.mock('../../../pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('../../WalletStore', () => ({wallet: () => ({refresh: async () => 'ready'})}))
vi.mock('../cardEvents', () => ({}))
vi.mock('../cardsApi', () => ({fetchCard: vi.fn(), fetchDigitalIntroduction: async () => ({})}))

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
