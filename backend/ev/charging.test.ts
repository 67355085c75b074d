/*
 * Tests charging through the same channel operations that the app calls, from the QR code to the
 * receipt. Time moves only as far as `phone.hurry` is told, and the waits are chosen to outlast
 * the delays of charger, bank and plan. The helpers build on each other: `connectorOf` reads a
 * charger, `order` and `begin` start a charge there, and `charge` runs one from start to payment.
 * The expected sums follow from a connector of 60 kW at 299 pesos per kWh, of which the subscriber
 * is spared 60.
 */
import {expect, test} from 'vitest'
import {dateTime, dayAndTime} from '../server/dates'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'
import {nextMonth} from './plan'

const backend = runBackend()
const bruno = () => backend.phone().signIn({phone: 56922222222})

type Answer = {status_code: string; data: Record<string, unknown>}

async function ask(phone: Phone, operation: string, body: Record<string, unknown> = {}) {
  const {data} = await phone.channel('ambrelinput', operation, body)
  return data as Answer
}

/**
 * `getCharger` answers with a list of chargers that each are a list of connectors, so the double
 * brackets pick the first connector of the first charger.
 */
async function connectorOf(phone: Phone) {
  const {data} = await ask(phone, 'telefono_consultaqr_get', {codigoQr: ['E-60001-2']})
  const [[connector]] = data as unknown as [[{conectorId: string; evseId: string; precio: string}]]
  return connector
}

/**
 * `changes` overrides single fields of a valid order. The default card is one that refuses the
 * payment, which the first test needs.
 */
async function order(phone: Phone, transaccionId: string, changes: object = {}) {
  const {conectorId, evseId} = await connectorOf(phone)
  const body = {transaccionId, conectorId, evseId, idFormapago: 'tarjeta-bruno-2', ...changes}
  return ask(phone, 'telefono_inicio_post', body)
}
/**
 * Returns 5 for an accepted charge and 4 for one that cannot start.
 */
const begin = async (...wanted: Parameters<typeof order>) => (await order(...wanted)).data.codigoRespuesta

test('a charge needs the connector’s own charger and a user without debts, and ends with a full battery', async () => {
  const phone = await bruno()
  // The connector's code is right but belongs to another `evseId`, so no connector matches both.
  expect(await begin(phone, 'foreign', {evseId: 'AMB-1*1'})).toBe(4)
  expect([await begin(phone, 'first'), await begin(phone, 'first')]).toEqual([5, 5])
  // Another card under a known id is no repetition but a different order.
  expect((await order(phone, 'first', {idFormapago: 'tarjeta-bruno-1'})).status_code).toBe('409')
  // At 80 % of 60 kW the battery's missing 37.2 kWh take 46.5 minutes, so ten hours run well into
  // the limit.
  await phone.hurry(10 * 3600)
  const {data} = await ask(phone, 'telefono_consulta_get', {transaccionId: 'first'})
  expect(data).toMatchObject({kwh: '37.20', periodosCarga_porcentaje: 100})

  await ask(phone, 'telefono_detener_post', {transaccionId: 'first'})
  // Stopping takes 5 seconds and the bank 4 more, so after 20 the refusal is known.
  await phone.hurry(20)
  expect((await ask(phone, 'telefono_usuarioconsulta_get')).data.estadoPago).toBe('PENDIENTE')
  expect(await begin(phone, 'second')).toBe(4)
})

test('after ending the plan the user pays the normal price from its last day on', async () => {
  const phone = await bruno()
  // Takes the first digits of a text such as "$239/kWh".
  const price = async () => Number(/\d+/.exec((await connectorOf(phone)).precio)![0])
  const reduced = await price()
  await ask(phone, 'telefono_usuarioplaneliminar_post')
  expect(await price()).toBe(reduced)
  // No month has 32 days, so the paid period is over whichever day it began.
  await phone.hurry(32 * 24 * 3600)
  expect(await price()).toBe(reduced + 60)
  expect((await ask(phone, 'telefono_formapagoplan_post', {idFormaPago: 'tarjeta-bruno-1'})).status_code).toBe('404')
})

test("the lines of a subscriber's receipt add up to the peso", async () => {
  const phone = await bruno()
  await begin(phone, 'short')
  await phone.hurry(5)
  // The charger has used up the first 5 seconds to start. From then on 48 kW × 618 s / 3600 gives
  // 8.24 kWh.
  await phone.hurry(618)
  const {data} = await ask(phone, 'telefono_consulta_get', {transaccionId: 'short'})
  // The discount is the difference of the two rounded prices: 8.24 × 299 gives 2464, 8.24 × 239
  // gives 1969, which leaves 495. Rounding 8.24 × 60 by itself would give 494 and miss the total
  // by a peso.
  expect(data).toMatchObject({kwh: '8.24', ventaTotal: 2464, descuentoTotal: 495, costoTotal: 1969})
})

async function history(phone: Phone) {
  const {transacciones} = (await phone.people('telefono/personas/transaccionesconsulta')).data
  return transacciones as Record<string, unknown>[]
}

async function charge(phone: Phone, transaccionId: string, idFormapago: string) {
  expect(await begin(phone, transaccionId, {idFormapago})).toBe(5)
  await phone.hurry(5)
  await phone.hurry(618)
  await ask(phone, 'telefono_detener_post', {transaccionId})
  await phone.hurry(10)
  return (await ask(phone, 'telefono_consulta_get', {transaccionId})).data
}

test('a charge has one receipt, and the purchases contain only what the user has paid', async () => {
  const phone = await bruno()
  const told = await charge(phone, 'with the plan', 'tarjeta-bruno-1')
  const [purchase] = await history(phone)
  // The line keeps the price without the discount, which appears in its own total.
  expect(purchase).toMatchObject({
    MontoTotal: told.ventaTotal,
    DescuentoTotal: told.descuentoTotal,
    TotalPago: told.costoTotal,
    detalle: [{Precio: 299}],
  })
  // Receipt and session must name the same moment, that of the request, not that of the payment.
  expect(dayAndTime(Date.parse(String(purchase!.FechaTrx))).join(' a las ')).toBe(
    String(told.fechaCreacion).replace(' horas', ''),
  )

  const carla = await backend.phone().signIn({phone: 56933333333})
  const billed = await charge(carla, 'for the company', 'tarjeta-carla-1')
  // The company pays for this charge, so it is missing from the user's own purchases but still
  // listed among the charges, with its cost.
  expect(await history(carla)).toEqual([])
  const {historialTransacciones} = (await ask(carla, 'telefono_transacciones_get')).data
  expect(historialTransacciones).toMatchObject([{costoTotal: billed.costoTotal}])
})

// The billing day is cut to the length of a short month but not forgotten: 31 gives February 28
// and then March 31 again.
test.each([
  ['2026-01-31', 31, '2026-02-28'],
  ['2026-02-28', 31, '2026-03-31'],
  ['2026-12-05', 5, '2027-01-05'],
  ['2028-01-30', 30, '2028-02-29'],
])('what is paid on %s for each %i. lasts until %s', (paid, day, end) => {
  expect(dateTime(nextMonth(Date.parse(`${paid}T15:00:00Z`), day))).toContain(end)
})

test('a plan is charged each month to its current card, until that one refuses', async () => {
  const phone = await bruno()
  const status = async () => (await ask(phone, 'telefono_usuarioconsulta_get')).data
  const {expiracionPlan: firstEnd} = await status()
  await phone.hurry(32 * 24 * 3600)
  const {suscripcionEstado, expiracionPlan} = await status()
  expect([suscripcionEstado, expiracionPlan === firstEnd]).toEqual(['PAGADO', false])
  expect((await history(phone))[0]).toMatchObject({LugarTrx: 'Suscripción mensual', TotalPago: 9990})
  // From here on the plan hangs on a card that refuses, so the next renewal fails and the user
  // falls back to the basic plan.
  await ask(phone, 'telefono_formapagoplan_post', {idFormaPago: 'tarjeta-bruno-2'})
  await phone.hurry(32 * 24 * 3600)
  expect(await status()).toMatchObject({tipoPlan: 'BASICO', suscripcionEstado: 'RECHAZADO'})
})
