/*
 * Checks which outcome callers get when the gateway accepts, refuses, answers unclearly or doesn't
 * answer at all. The mocked gateway chooses its response by the name of the operation, so a change
 * and the later look at the card or wallet can be answered differently. Tests of changes start the
 * call, advance the fake clock and only then await the result.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {wallet} from '../WalletStore'
import type {Card} from './cardRecords'
import {createDigitalCard, fetchCard, sendCardState} from './cardsApi'

// Vitest moves these mocks above the imports, so `cardsApi` already gets the mocked gateway when
// it loads.
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The issuer's code is inside the JSON, and the payload is one level deeper, in `body.data`.
 * Without `data` it stays undefined, as in the "201" of a card still in progress.
 */
const said = (statusCode: string, data?: object, userMessage = '') => ({
  jsonResponse: {data: {statusCode, userMessage, body: {data}}},
})
/**
 * Has no issuer's code in its JSON, unlike a refusal such as `said('500')`, so it tells nothing
 * about whether the change was made.
 */
const lost = {hasError: true, statusCode: 408, jsonResponse: {}}
const isSo = (tarjetaEstado: string) => said('200', {tarjetaEstado})

// Each row holds the answer to the change, what a later look at the card finds, and the outcome.
// After a lost answer the look decides: "BLOQUEADA" or a "201" without a card counts as accepted,
// "ACTIVA" as refused, and a second loss leaves it open.
test.each([
  ['accepted', said('201'), isSo('ACTIVA'), {data: 'accepted'}],
  [
    'refused',
    said('404', {}, 'No encontramos esta tarjeta.'),
    isSo('ACTIVA'),
    {message: 'No encontramos esta tarjeta.'},
  ],
  ['neither accepted nor refused', said('409'), isSo('ACTIVA'), {data: 'undecided'}],
  ['carried out without a response', lost, isSo('BLOQUEADA'), {data: 'accepted'}],
  ['in progress without a response', lost, said('201'), {data: 'accepted'}],
  ['never received', lost, isSo('ACTIVA'), {kind: 'refused'}],
  ['followed by no response at all', lost, lost, {kind: 'lost'}],
])('blocking a card that is %s', async (_, answer, now, outcome) => {
  vi.mocked(walletGatewayRequest).mockImplementation(
    async (_, operation) => (operation === 'gateway_tarjetas_modificar' ? answer : now) as never,
  )
  const block = sendCardState({tarjetaId: 'uno', cuentaId: '7', tarjetaEstado: 'ACTIVA'}, 'BLOQUEADA')
  // Has to come before the `await` below: fake timers don't move by themselves, so a pending wait
  // would never end.
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await block).toMatchObject(outcome)
})

// "PERDIDA" is not among the known states and is read as an empty one. A null `tarjetasInfo` must
// not make the rest of the card unreadable.
test.each([
  [{tarjetaEstado: 'ACTIVA'}, {tarjetaEstado: 'ACTIVA'}],
  [{tarjetaEstado: 'PERDIDA'}, {tarjetaEstado: ''}],
  [{tarjetaEstado: 'BLOQUEADA', tarjetasInfo: null}, {origenModificacionEstado: 'DRAVI'}],
])('a response with only %j keeps the requested ids, and has no date', async (answer, expected) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(said('200', answer) as never)
  const own = {tarjetaId: 'uno', cuentaId: '7', codigoTipoTarjeta: 'F'}
  const {data} = (await fetchCard(own)) as {data: {card: Card}}
  expect(data.card).toMatchObject({...own, ...expected, fechaModificacionEstadoUtc: undefined})
})

/**
 * Without an argument the account has no list of cards, which is not the same as an empty list.
 */
const homeWith = (tarjetas?: object[]) => {
  const account = {cuentaId: '7', tipoCuenta: 'NATURAL', cuentaEstadoOrvel: 'ACTIVA', cuentaSaldo: 0, tarjetas}
  return said('200', {usuario: {actualizacionTerminosCondiciones: {}}, cuentas: [account]})
}

// Only a readable, empty list proves that no card was made. A missing list, or a card without an
// id, leaves the outcome open.
test.each([
  ['shows none', [], 'refused'],
  ['leaves out all cards', undefined, 'lost'],
  ['shows one that can’t be read', [{tarjetaTipo: 'D'}], 'lost'],
  ['shows the new one', [{tarjetaId: 'uno', tarjetaTipo: 'D'}], 'answer'],
])('a new card after a lost response, while the wallet %s', async (_, tarjetas, kind) => {
  vi.mocked(walletGatewayRequest).mockImplementation(
    async (_, operation) => (operation === 'gateway_tarjetas_asignar' ? lost : homeWith(tarjetas)) as never,
  )
  const creation = createDigitalCard('7', 1)
  await vi.advanceTimersByTimeAsync(15_000)
  expect((await creation).kind).toBe(kind)
})

test.each<[string, object, string[], object]>([
  ['refused', said('500', {}, 'Ya tienes una'), [], {kind: 'refused', message: 'Ya tienes una'}],
  ['never received', lost, [], {kind: 'refused'}],
  ['carried out without a response', lost, ['nueva'], {data: 'nueva'}],
])(
  'a request that is %s never returns the old card for which the app offers a new one',
  async (_, answer, added, outcome) => {
    const old = {tarjetaId: 'vieja', tarjetaTipo: 'D', tarjetaEstadoOrvel: 'INACTIVO'}
    // What the wallet shows at the moment. It changes only when the request for a card reaches the
    // mocked gateway.
    let cards = [old]
    vi.mocked(walletGatewayRequest).mockImplementation(async (_, operation) => {
      if (operation !== 'gateway_tarjetas_asignar') return homeWith(cards) as never
      cards = [old, ...added.map(tarjetaId => ({...old, tarjetaId, tarjetaEstadoOrvel: 'ASIGNADA'}))]
      return answer as never
    })
    // Loads "vieja" before the request, so that it is known as an old card. If it were taken for
    // the new one, the request that was never received would return its id instead of a refusal.
    await wallet().refresh()
    const creation = createDigitalCard('7', 1)
    await vi.advanceTimersByTimeAsync(15_000)
    expect(await creation).toMatchObject(outcome)
  },
)
