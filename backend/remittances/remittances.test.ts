/*
 * Runs the remittance operations against a real backend instance, partly by asking for them
 * directly and partly through the app's own functions. Answers are read with the app's record
 * readers, so a mismatch between the two sides fails here. The tests cover terms, quotes, payments
 * without authorisation, and the life of a recipient, including requests that are repeated.
 */
import {expect, test, vi} from 'vitest'
import {acceptTerms, keepNewRecipient, removeRecipient} from '@/features/remittances/remittanceChanges'
import {getAwareness} from '@/features/remittances/remittancesApi'
import {remittances} from '@/features/remittances/RemittancesStore'
import {resultOf} from '@/network/operation'
import {askAs} from '@test/askAs'
import {
  destinationOption,
  recipient,
  simulation,
  termsVersions,
  transfer,
} from '@/features/remittances/remittanceRecords'
import {list, record} from '@/values/records'
import {runBackend} from '../test/backend'

// Vitest hoists these mocks above the imports, so the app modules already load with the replaced
// client.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
// An empty module is enough, as nothing here uses the page, and it keeps the page's own imports
// from loading.
vi.mock('@/features/remittances/MessagePage', () => ({}))

const backend = runBackend()

type Answer = {status_code: string; data: unknown}

/**
 * Signs in and returns a function that sends operations as that customer. The default number
 * belongs to the customer whose stored recipients and transfers the first test reads.
 */
async function enter(phone = 56911111111) {
  const customer = await backend.phone().signIn({phone})
  return async (operation: string, body = {}) =>
    (await customer.channel('pagoserviciosinput', operation, body)).data as unknown as Answer
}

test('the app can read recipients, destinations and transfers', async () => {
  const ask = await enter()
  // The modality is expected in the app's spelling, bankAccount, while the backend sends
  // BANK_ACCOUNT. This shows that the reader has translated it.
  expect(list(recipient)((await ask('remesas_destinatarios_get')).data)[0]).toMatchObject({
    nombre_destinatario: 'Rosa',
    modalidad_destinatario: 'bankAccount',
  })
  const {modalidades} = record({modalidades: list(destinationOption)})((await ask('remesas_modalidades_get')).data)
  // A loose bound: the catalogue has eleven entries, so two can go before this fails.
  expect(modalidades.length).toBeGreaterThan(8)
  const {item} = record({item: list(transfer)})((await ask('remesas_transacciones_get')).data)
  // The order counts here, since the transfers are listed with the newest first.
  expect(item.map(({estado_remesa}) => estado_remesa)).toEqual([
    'onTheWay',
    'successful',
    'successful',
    'cancelled',
    'successful',
  ])
})

// Needs a customer who hasn't accepted yet, hence not the default number.
test('the terms are asked for until they have been accepted', async () => {
  const ask = await enter(56922222222)
  const before = await ask('remesas_ingreso_get')
  expect(before.status_code).toBe('201')
  const versions = termsVersions(before.data)
  // The other two versions are current, so a single outdated one must be enough for the refusal.
  expect((await ask('remesas_ingreso_post', {...versions, version_tyc_remesas_orvel: 0})).status_code).toBe('500')
  await ask('remesas_ingreso_post', versions)
  expect((await ask('remesas_ingreso_get')).status_code).toBe('200')
})

const toPeru = {destino_pais: 'PER', destino_moneda: 'PEN', destino_modalidad: 'BANK_ACCOUNT'}

test('a quote is the same from either amount, and the exchange rate changes over time', async () => {
  const ask = await enter()
  const quote = async (tipo_simulacion: string, monto: number) =>
    simulation((await ask('remesas_simular_post', {...toPeru, tipo_simulacion, monto})).data)
  // Removes the first dot alone, which suits amounts below a million: 100.000 becomes 100000.
  const number = (text = '') => Number(text.replace('.', ''))
  const sent = await quote('SELLER_AMOUNT', 100_000)
  // The fee is part of the price and isn't added on top of it.
  expect(number(sent.cantidad_a_convertir) + number(sent.comision)).toBe(100_000)
  const received = await quote('SELLER_RECEIVING_AMOUNT', number(sent.monto_recibe))
  // Rounding down to whole soles loses less than one sol, about 252 pesos, so asking for the
  // rounded amount can cost that much less than the first price. The limit of 300 leaves a little
  // room for the rate to move between the two quotes.
  expect(Math.abs(number(received.monto) - 100_000)).toBeLessThan(300)
  const rates = new Set([sent.tipo_cambio])
  // The rate goes up and down within an hour: half an hour later it can be the same by chance, a quarter can't be too.
  for (const _ of [1, 2]) {
    await backend.phone().hurry(900)
    rates.add((await quote('SELLER_AMOUNT', 100_000)).tipo_cambio)
  }
  // A set drops equal rates, so a size of two proves that at least one of the three differs.
  expect(rates.size).toBeGreaterThan(1)
})

test('a payment without the authorisation of the wallet is refused, and an unknown one is reported as unknown', async () => {
  const ask = await enter()
  // The amount has to lie above Peru's minimum of 5000, or there would be no quote to pay with.
  const body = {...toPeru, tipo_simulacion: 'SELLER_AMOUNT', monto: 10_000}
  const {simulacion_id} = simulation((await ask('remesas_simular_post', body)).data)
  // The quote and the recipient are given as usual. The empty data_billetera is the part that
  // lacks the authorisation.
  const order = {
    transaccion_id: 'pago-1',
    simulacion_id,
    monto: 10_000,
    datos_destinatario: {destinatario_id: 'destinatario-rosa'},
    data_billetera: {},
  }
  // Asked before the payment starts, so the id is still unknown. The same question after the start
  // must find it.
  expect((await ask('remesas_motorpago_get', {transaccion_id: 'pago-1'})).status_code).toBe('404')
  await ask('remesas_motorpago_inicio', order)
  const {data} = await ask('remesas_motorpago_get', {transaccion_id: 'pago-1'})
  // The refusal arrives as the result of the payment, read in a separate request, so the test
  // looks here and not at the answer to the start.
  expect(data).toMatchObject({code: '002', user_message_sub: 'No pudimos autorizar el pago con Orvel Pay.'})
})

test('a recipient is stored only with all mandatory fields, and cannot be changed after its deletion', async () => {
  const ask = await enter(56933333333)
  // Names and cédula, but not the phone number, which Venezuela's form requires as well.
  const personales = {
    'Cdtr.StrdNm.FirstNm': 'Yara',
    'Cdtr.StrdNm.LastNm': 'Soto',
    'Cdtr.Id.PrvtId.Othr.Id': 'V12345678',
  }
  // Sends the same recipient id with each call; the argument adds personal answers to the
  // incomplete set. Address and bank data stay empty because cash pickup in Venezuela asks for
  // neither.
  const create = (more = {}) =>
    ask('remesas_destinatarios_crear', {
      pais_destino_modalidad_destino_moneda_destino: 'VEN_CASH_PICKUP_USD',
      destinatario_id: 'destinatario-yara',
      nombre_destinatario: 'Yara',
      apellido_destinatario: 'Soto',
      moneda_destino: 'USD',
      modalidad_destinatario: 'CASH_PICKUP',
      datos_formulario: {personales: {...personales, ...more}, direccion: {}, bancario: {}},
    })
  expect((await create()).status_code).toBe('400')
  const phone = {'Cdtr.CtctDtls.PhneNb': '+584121234567'}
  // The same id works after the refusal, since the check runs before anything is stored.
  expect((await create(phone)).status_code).toBe('200')

  // Another phone may still show a deleted recipient.
  const yara = {destinatario_id: 'destinatario-yara'}
  const datos_formulario = {personales: {...personales, ...phone}, direccion: {}, bancario: {}}
  expect((await ask('remesas_destinatarios_editar', {...yara, datos_formulario})).status_code).toBe('200')
  await ask('remesas_destinatarios_eliminar', yara)
  // The same edit succeeded before the deletion, so the 404 can come from the deletion alone.
  expect((await ask('remesas_destinatarios_editar', {...yara, datos_formulario})).status_code).toBe('404')
})

test('terms are accepted and recipients stored despite lost responses', async () => {
  // The condition picks the operations that change something, which are those whose names don't
  // end in _get.
  await askAs(backend.phone(), 56922222222, operation => !operation.endsWith('_get'))
  const made = {kind: 'answer'}
  // The terms come from the backend's own answer, so their versions are current and acceptance
  // can't fail on that account.
  expect(await acceptTerms(resultOf(await getAwareness())!.terms)).toMatchObject(made)

  // The recipient as the app holds it, with the modality in the app's spelling. Its form data is
  // empty because the answers are passed separately below.
  const yara = {
    pais_destino_modalidad_destino_moneda_destino: 'VEN_CASH_PICKUP_USD',
    destinatario_id: 'destinatario-yara',
    nombre_destinatario: 'Yara',
    apellido_destinatario: 'Soto',
    moneda_destino: 'USD',
    modalidad_destinatario: 'cashPickup' as const,
    datos_formulario: {personales: [], direccion: [], bancario: []},
  }
  const personales = {
    'Cdtr.StrdNm.FirstNm': 'Yara',
    'Cdtr.StrdNm.LastNm': 'Soto',
    'Cdtr.Id.PrvtId.Othr.Id': 'V12345678',
    'Cdtr.CtctDtls.PhneNb': '+584121234567',
  }
  const answers = {personales, direccion: {}, bancario: {}}
  // A repeated creation carries the same destinatario_id, so the backend replaces the entry
  // instead of adding a second one.
  expect(await keepNewRecipient(yara, answers)).toMatchObject(made)
  expect(remittances().findRecipient('destinatario-yara')).toMatchObject({nombre_destinatario: 'Yara'})
  // Deleting again finds no active recipient and still succeeds, which is why a repeat does no
  // harm.
  expect(await removeRecipient(yara)).toMatchObject(made)
  // An empty list also rules out a duplicate left behind by a repeated creation.
  expect(remittances().recipients).toEqual([])
})
