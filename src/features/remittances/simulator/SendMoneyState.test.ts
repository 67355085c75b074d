import {afterEach, expect, test, vi} from 'vitest'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {dropUser} from '@/session/perUser'
import {showProblem, showRemittancesMessage} from '../MessagePage'
import type {DestinationOption} from '../remittanceRecords'
import {getSimulation} from '../remittancesApi'
import {remittances} from '../RemittancesStore'
import {sendMoney} from './SendMoneyState'

vi.mock('@/session/appState', () => ({}))
vi.mock('../MessagePage', () => ({showProblem: vi.fn(), showRemittancesMessage: vi.fn()}))
vi.mock('../remittancesApi', () => ({getSimulation: vi.fn()}))

const option = {
  pais_destino_modalidad_destino_moneda_destino: 'PER',
  monto_minimo: 5000,
  monto_maximo: 1_500_000,
} as DestinationOption

function start() {
  remittances().setOptions([option])
  return sendMoney()
}

const price = (monto: string) => ({
  kind: 'answer' as const,
  data: {monto, monto_recibe: '391', simulacion_id: monto} as never,
})

afterEach(() => {
  dropUser()
  vi.clearAllMocks()
})

test.each([
  ['4999', '4.999', 'Monto mínimo de envío $5.000', false],
  ['5000', '5.000', '', true],
  ['1500000', '1.500.000', '', true],
  ['15000019', '1.500.001', 'Monto máximo de envío $1.500.000', false],
  ['', '', 'Monto mínimo de envío $5.000', false],
])('typing "%s"', (typed, shown, message, canSimulate) => {
  const money = start()
  money.type('sent', typed.slice(0, 7))
  money.type('sent', money.sent + typed.slice(7))
  expect([money.sent, money.limitMessage, money.canSimulate]).toEqual([shown, message, canSimulate])
})

test('the price sets the amount that the user has not typed, and typing clears it again', async () => {
  const money = start()
  vi.mocked(getSimulation).mockResolvedValue(price('100.000'))
  money.type('received', '391')
  await money.simulate()
  expect(getSimulation).toHaveBeenCalledWith(option, 391, 'toOrigin')
  expect([money.sent, money.isArrivalChosen]).toEqual(['100.000', true])
  money.type('sent', '7000')
  expect([money.received, money.quote.kind]).toEqual(['', 'standby'])
  await money.simulate()
  expect([money.received, money.isArrivalChosen]).toEqual(['391', false])
})

test('a price that arrives after another destination was chosen does not count', async () => {
  const money = start()
  const answers: ((answer: ReturnType<typeof price>) => void)[] = []
  vi.mocked(getSimulation).mockReturnValue(new Promise(resolve => answers.push(resolve)))
  money.type('sent', '100000')
  const simulated = money.simulate()
  money.selectDestination({...option, pais_destino_modalidad_destino_moneda_destino: 'ARG'})
  answers[0]?.(price('100.000'))
  await simulated
  expect([money.quote.kind, money.sent]).toEqual(['standby', ''])
})

test('an old price is requested again before the payment, and also on demand', async () => {
  const money = start()
  vi.useFakeTimers()
  vi.mocked(getSimulation).mockResolvedValue(price('100.000'))
  money.type('received', '391')
  await money.simulate()
  const old = price('100.000').data
  expect(await money.freshenQuote()).toEqual(old)
  vi.advanceTimersByTime(20 * 60_000)
  vi.mocked(getSimulation).mockResolvedValueOnce({kind: 'lost'})
  expect(await money.freshenQuote()).toEqual(old)
  vi.mocked(getSimulation).mockResolvedValue(price('101.000'))
  expect(await money.freshenQuote()).toMatchObject({monto: '101.000'})
  expect(getSimulation).toHaveBeenLastCalledWith(option, 391, 'toOrigin')
  expect([money.sent, money.received]).toEqual(['101.000', '391'])

  money.forgetPrice()
  expect([money.sent, money.received, money.canSimulate]).toEqual(['', '391', true])
  vi.useRealTimers()
})

test('a refusal shows its own message, any other failure a general one, and the amount stays', async () => {
  const money = start()
  money.type('sent', '100000')
  vi.mocked(getSimulation).mockResolvedValueOnce({
    kind: 'refused',
    code: '400',
    message: 'Puedes enviar menos',
    details: {},
  })
  await money.simulate()
  expect(showRemittancesMessage).toHaveBeenCalledWith('Puedes enviar menos')
  vi.mocked(getSimulation).mockResolvedValueOnce({kind: 'lost'})
  await money.simulate()
  expect(showProblem).toHaveBeenCalledOnce()
  // The user has closed the page.
  vi.mocked(pageInFront).mockReturnValueOnce({isBackInFront: async () => false} as PageHandle)
  vi.mocked(getSimulation).mockResolvedValueOnce({kind: 'lost'})
  await money.simulate()
  expect(showProblem).toHaveBeenCalledOnce()
  expect([money.sent, money.canSimulate]).toEqual(['100.000', true])
})
