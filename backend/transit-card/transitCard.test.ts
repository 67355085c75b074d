/*
 * Exercises transit cards against a test backend, partly by sending operations through a
 * customer's channel and partly through the app's own functions and store, which askAs connects to
 * a phone of that backend. Time is moved by hand with hurry and passNight, so nightly top-ups,
 * confirmations and points can be checked without waiting.
 */
import {expect, test, vi} from 'vitest'
import {transitCards} from '@/features/transit-card/TransitCardStore'
import {createZezTopUp} from '@/features/transit-card/zezApi'
import {changeAutoTopUp, deleteCard, registerZezCard, renameCard} from '@/features/transit-card/zezChanges'
import {zezClosing, zezTopUps, zezUserData} from '@/features/transit-card/zezRecords'
import {askAs} from '@test/askAs'
import {dateTime} from '../server/dates'
import {runBackend} from '../test/backend'
import {untilNight} from './automatic'

// Vitest hoists these mocks above the imports, so the app's modules already load with the
// replacements.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/features/transit-card/ZezErrorPage', () => ({}))

const backend = runBackend()

type Answer = {status_code: string; data: unknown; error?: {user_message: string}}

async function enter(phone = 56911111111) {
  const customer = await backend.phone().signIn({phone})
  const ask = async (operation: string, body = {}) =>
    (await customer.channel('bipinput', operation, body)).data as unknown as Answer
  // Reads the answer through the app's own zezUserData, so the tests see the cards as the app
  // does.
  const cards = async () => zezUserData((await ask('usuarios_consultar_get')).data).tarjetas
  return {ask, cards, hurry: customer.hurry}
}

const day = 24 * 3600

/** Moves the clock to a minute after the nightly top-ups. A day has 23 or 25 hours when the clocks change. */
async function passNight() {
  const {hurry} = backend.phone()
  // Moving by 0 seconds only serves to read the backend's clock from the answer.
  const {body} = await hurry(0)
  await hurry(untilNight(Date.parse(String(body.now))) + 60)
}

const byCard = {idFormaPago: 'tarjeta-bruno-1', tipoFormaPago: 'ONECLICK'}

test('the history of top-ups is loaded page by page, without gaps or repetitions', async () => {
  const {ask, cards} = await enter()
  const [{tarjetaId, cargas}] = (await cards()) as [Awaited<ReturnType<typeof cards>>[number]]
  const seen = [...cargas!]
  // The size of 1 only lets the loop start. Each request passes the date of the last entry seen,
  // and an empty page ends the loop.
  for (let size = 1; size > 0;) {
    const transaccionFechaUtc = seen.at(-1)!.transaccionFechaUtc
    const page = zezTopUps((await ask('transacciones_consultar_get', {tarjetaId, transaccionFechaUtc})).data)
    size = page.transacciones.length
    seen.push(...page.transacciones)
  }
  // 24 distinct ids show that nothing is missing, and a total of 24 that nothing came twice.
  expect(new Set(seen.map(({transaccionId}) => transaccionId)).size).toBe(24)
  expect(seen).toHaveLength(24)
})

test('an automatic top-up restores the chosen balance every night until it is cancelled', async () => {
  const {ask, cards, hurry} = await enter(56922222222)
  const tarjetaId = '77001122'
  await ask('tarjetas_crear_post', {tarjetaId, alias: 'Bruno', guardarTarjeta: true})
  expect((await ask('tarjetas_crear_post', {tarjetaId, alias: 'Bruno', guardarTarjeta: true})).status_code).toBe('400')
  await ask('tarjetas_altmodificar_post', {tarjetaId, montoALT: 5000, isALT: true, ...byCard})
  await passNight()
  await passNight()
  const [card] = await cards()
  // The newest comes first. The first night adds the full 5000; by the second the balance had
  // fallen to 3260, so 1740 restore it.
  expect(card!.cargas!.map(({montoRecarga, tipoRecarga}) => [montoRecarga, tipoRecarga])).toEqual([
    [1740, 'ALT'],
    [5000, 'ALT'],
  ])
  await ask('tarjetas_altmodificar_post', {tarjetaId, montoALT: 0, isALT: false, ...byCard})
  // Two more days would bring further top-ups if the cancellation had no effect.
  await hurry(2 * day)
  expect((await cards())[0]?.cargas).toHaveLength(2)
})

test('a top-up is paid once, and the operator confirms it a moment later', async () => {
  const {ask, hurry} = await enter(56922222222)
  const order = {transaccionId: 'carga-1', tarjetaId: '77001122', montoRecarga: 2000, ...byCard}
  expect((await ask('rarecarga_consultar_get', order)).status_code).toBe('404')
  for (let sent = 0; sent < 2; sent++) expect((await ask('rarecarga_crear_post', order)).status_code).toBe('200')
  // Still pending, because less than the 1.5 seconds until confirmation have passed; the 5 seconds
  // below are enough.
  expect((await ask('rarecarga_consultar_get', order)).status_code).toBe('202')
  await hurry(5)
  expect(zezClosing((await ask('rarecarga_consultar_get', order)).data).transaccion.estadoCierre).toBe('OK')

  // Needs a new id, since carga-1 with another payment method would be refused before any payment
  // is tried.
  const poor = {...order, transaccionId: 'carga-2', idFormaPago: 'tarjeta-bruno-2'}
  expect((await ask('rarecarga_crear_post', poor)).error?.user_message).toMatch(/Tu banco rechazó el pago/)
})

test('only the first top-up of a month from $5.000 on earns points', async () => {
  const phone = await backend.phone().signIn({phone: 56922222222})
  const points = async () => (await phone.people('telefono/personas/fidelidadconsulta')).data.puntosAcumulados
  const fill = (transaccionId: string, montoRecarga: number) =>
    phone.channel('bipinput', 'rarecarga_crear_post', {
      transaccionId,
      tarjetaId: '77001122',
      montoRecarga,
      ...byCard,
    })
  // One peso below the threshold, so it earns nothing and doesn't use up the month's reward
  // either. Of the two top-ups of 5000 only one counts, which takes the points from 850 to 950.
  await fill('small', 4999)
  await phone.hurry(2 * day)
  expect(await points()).toBe(850)
  for (const id of ['large', 'another']) await fill(id, 5000)
  await phone.hurry(2 * day)
  expect(await points()).toBe(950)
})

test('nightly top-ups run once a night, also when the clocks change', () => {
  const nights = (from: string) => {
    let at = Date.parse(from)
    // Each night is computed from the exact moment of the one before, so an untilNight that
    // returned 0 at that moment would repeat a date.
    return Array.from({length: 3}, () => dateTime((at += untilNight(at) * 1000)))
  }
  // Each series includes a clock change: the local time stays at 01:00 although the steps aren't
  // all 24 hours long.
  expect(nights('2027-04-02T12:00:00Z')).toEqual(['2027-04-03 01:00:00', '2027-04-04 01:00:00', '2027-04-05 01:00:00'])
  expect(nights('2027-09-03T12:00:00Z')).toEqual(['2027-09-04 01:00:00', '2027-09-05 01:00:00', '2027-09-06 01:00:00'])
})

test('changes to a card succeed despite lost responses', async () => {
  // Responses are lost for all operations but the query of the user's data, which leaves a way to
  // read the state back.
  await askAs(backend.phone(), 56922222222, operation => operation !== 'usuarios_consultar_get')
  const made = {kind: 'answer'}
  expect(await registerZezCard('77001122', 'Bruno', true)).toMatchObject(made)
  expect(await renameCard('77001122', 'Trabajo')).toMatchObject(made)
  expect(await changeAutoTopUp('77001122', 5000, byCard)).toMatchObject(made)
  expect(transitCards().selectedCard).toMatchObject({alias: 'Trabajo', isALT: true, montoALT: 5000})
  expect(await changeAutoTopUp('77001122', 0, byCard)).toMatchObject(made)
  expect(await deleteCard('77001122')).toMatchObject(made)
  expect(transitCards().cards).toEqual([])
})

test('single top-ups have to be activated at a totem, nightly ones do not', async () => {
  await askAs(backend.phone(), 56922222222)
  await registerZezCard('77001122', 'Bruno', true)
  await changeAutoTopUp('77001122', 5000, byCard)
  await passNight()
  const cards = transitCards()
  const [card] = (await cards.refresh())!
  // The date is in seconds, while isActivationDue takes milliseconds. Both checks use the same
  // moment, so only the new top-up can change the result.
  const {transaccionFechaUtc: filledAt = NaN} = card!.cargas![0]!
  expect(cards.isActivationDue(filledAt * 1000)).toBe(false)
  await createZezTopUp('carga-1', '77001122', 2000, byCard)
  await cards.refresh()
  expect(cards.isActivationDue(filledAt * 1000)).toBe(true)
})
