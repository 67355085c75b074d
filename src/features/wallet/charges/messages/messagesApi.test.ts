/*
 * Checks the date range of the message query and how `fetchMessages` turns response data into a
 * history. The gateway and the PIN are mocked, so the cases need neither a network nor a user.
 */
import {expect, test, vi} from 'vitest'
import {said} from '@test/walletAnswers'
import {walletGatewayRequest} from '@/network/wallet'
import {fetchMessages, messageQueryDateRange} from './messagesApi'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))

// The start lies 365 days back in a leap year and 366 days back otherwise: 2024-06-01 gives
// 2023-06-02, and 2023-06-01 gives 2022-05-31.
test.each([
  ['2024-06-01T12:00', '20230602', '20240602'],
  ['2023-06-01T12:00', '20220531', '20230602'],
  ['2025-01-05T12:00', '20240105', '20250106'],
  ['2026-12-31T22:40', '20251230', '20270101'],
])(
  'on %s the messages are requested from %s to %s, one day ahead because of Chile’s time',
  (now, fechaInicio, fechaFin) => {
    expect(messageQueryDateRange(new Date(now))).toEqual({fechaInicio, fechaFin})
  },
)

const charge = {
  telefonoMovimiento: '56933333333',
  mensajeEstado: 'CREADA',
  mensajeId: '7',
  mensajeMonto: 4000,
  mensajeTipo: 'COBRO',
  mensajeFechaEpoch: 1_767_225_600,
  mensajeFechaInicioUtc: 1_767_225_600,
  flagOrigenUsuario: 0,
}
const none = {mensajes: [], cobrosPendientes: [], pagosPendientes: []}

// `pendingPayments` counts the raw entries, so one readable and one unreadable charge give a list
// of one but a count of 2.
test.each([
  ['an empty list that is left out', {mensajes: []}, {...none, isWhole: true}],
  ['no list at all', {}, {...none, isWhole: false}],
  ['no data', undefined, undefined],
  ['only unreadable charges', {...none, pagosPendientes: [{...charge, mensajeMonto: '4.000'}]}, undefined],
  [
    'a charge that can’t be read among others',
    {pagosPendientes: [charge, {...charge, mensajeMonto: '4.000'}]},
    {pagosPendientes: [{mensajeMonto: 4000}], pendingPayments: 2},
  ],
  [
    'a charge without its time',
    {pagosPendientes: [{...charge, mensajeFechaInicioUtc: undefined}]},
    {pagosPendientes: [{mensajeMonto: 4000, mensajeFechaInicioUtc: undefined}]},
  ],
])('reads a response with %s', async (_, data, told) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(said('200', data))
  const history = await fetchMessages()
  // `toMatchObject` compares only the fields that a case names; a case without an expectation
  // requires the whole history to be `undefined`.
  if (told) expect(history).toMatchObject(told)
  else expect(history).toBeUndefined()
})
