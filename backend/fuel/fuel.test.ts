/*
 * Tests refuelling from the customer's side: a phone scans a pump, reads its live frames, pays and
 * looks at the receipt. The first two tests cover attended pumps, where payment follows the
 * filling; the last two cover self-service pumps, where it comes first. Calls to `hurry` stand
 * between the steps that depend on the pump's timers, and their seconds have to cover the delays
 * in `pumps.ts`.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'
import {enrol} from '../test/live'

/**
 * All tests use this back end, and each scans a pump of its own, so a sale left open in one test
 * doesn't meet another.
 */
const backend = runBackend()

/**
 * A code is `1`, the station's id and two digits for the pump: `16000101` is pump 1 of station
 * 60001. `visit` names an enrolment, so that a test can repeat it as a reconnecting app would.
 */
const scan = (phone: Phone, code: string, visit?: string) =>
  enrol<{estadoSurtidor: PumpState}>(backend.url, phone, code, visit)

type PumpState = {idEstado: string; idTransaccion: string; monto: number}

/**
 * `more` is spread last and can therefore replace the payment method as well as add a tip or an
 * amount.
 */
const payWithCard = (phone: Phone, idTransaccion: string, more = {}) =>
  phone.people('telefono/personas/venta', {
    tipoFormaPago: 'ONECLICK',
    idFormaPago: 'tarjeta-ana-1',
    idTransaccion,
    cupones: '',
    ...more,
  })

const askFor = (phone: Phone, process: unknown) =>
  phone.get('people', `telefono/personas/venta?numeroProceso=${String(process)}`, '{}')

test('a pump fills live, and its sale is paid once, however often the payment arrives', async () => {
  const phone = await backend.phone().signIn()
  const pump = await scan(phone, '16000101')
  expect(await pump.next()).toMatchObject({idMensaje: 'm1', statusCode: '200'})
  // The first fill comes after 2.5 seconds and then one each second. Steps of 1.45 litres fill the
  // tank of 14.5 in about ten fills, so 15 seconds are enough.
  await phone.hurry(15)
  let frame = await pump.next()
  let filled = 0
  while (frame.data.estadoSurtidor.idEstado === 'CARGANDO') {
    // Each frame during the filling must show more pesos than the one before.
    expect(frame.data.estadoSurtidor.monto).toBeGreaterThan(filled)
    filled = frame.data.estadoSurtidor.monto
    frame = await pump.next()
  }
  pump.socket.close()
  const {idEstado, idTransaccion, monto} = frame.data.estadoSurtidor
  expect(idEstado).toBe('VENTA_PENDIENTE_DE_PAGO')

  const first = await payWithCard(phone, idTransaccion, {propina: 1000})
  const again = await payWithCard(phone, idTransaccion, {propina: 1000})
  expect(first.data).toMatchObject({codigoRespuesta: 3})
  // The same order sent twice must lead to one payment process, and so to one charge.
  expect(again.data.numeroProceso).toBe(first.data.numeroProceso)
  // Status 202 means that the payment is still running.
  expect(await askFor(phone, first.data.numeroProceso)).toMatchObject({status: 202})
  await phone.hurry(3)
  expect((await askFor(phone, first.data.numeroProceso)).data).toMatchObject({estadoCierre: 'OK'})

  const receipt = await phone.people('telefono/personas/transaccionesconsultadetalle', {
    codigoTx: idTransaccion,
    codigoEmpresa: 'ORVELCOMBUSTIBLE',
  })
  expect(receipt.data.transaccion).toMatchObject({MontoTotal: monto, Propina: 1000, TotalPago: monto + 1000})
  const spin = async (evento_id: string) => {
    const event = {evento_id, monto_trx: monto, codigo_estacion: 60001, tipo_origen: 'COMBUSTIBLE_ASISTIDO'}
    return (await phone.call('POST', 'orchestration', 'ruletaevento', event)).data.grupo
  }
  // Repeating an event must not change its group, and an unknown event falls into the control
  // group.
  const turns = [await spin('one'), await spin('one'), await spin('invented')]
  expect(turns).toEqual(['GRUPO_TRATAMIENTO', 'GRUPO_TRATAMIENTO', 'GRUPO_CONTROL'])

  const late = await payWithCard(phone, idTransaccion, {propina: 1000})
  expect(late.data.numeroProceso).toBe(first.data.numeroProceso)
  // Without the tip this is a different order, so it is refused, whereas the identical late order
  // above still gets its old process number.
  const other = await payWithCard(phone, idTransaccion)
  expect(other).toMatchObject({data: {codigoRespuesta: 0}, body: {userMessage: 'Esta venta ya fue pagada.'}})
})

test('once a customer has paid in cash, nobody can pay for their fuel, and the tank of the next one is another sale', async () => {
  const phone = await backend.phone().signIn()
  const pump = await scan(phone, '16000201')
  await pump.next()
  await phone.hurry(20)
  let frame = await pump.next()
  while (frame.data.estadoSurtidor.idEstado !== 'VENTA_PENDIENTE_DE_PAGO') frame = await pump.next()
  const {idTransaccion} = frame.data.estadoSurtidor
  await phone.local('next-customer', {code: '16000201'})
  expect((await payWithCard(phone, idTransaccion)).data).toMatchObject({codigoRespuesta: 0})
  // The next refuelling begins after 5 seconds and its first fill 2.5 seconds later, so 8 seconds
  // bring both the frame of the free pump and the first one of the new sale.
  await phone.hurry(8)
  expect((await pump.next()).data.estadoSurtidor).toMatchObject({idEstado: 'DISPONIBLE', monto: 0})
  const next = (await pump.next()).data.estadoSurtidor
  pump.socket.close()
  expect(next.idEstado).toBe('CARGANDO')
  expect(next.idTransaccion).not.toBe(idTransaccion)
})

test('a self-service pump belongs to the last customer who scanned it; a request for an earlier visit does not change that', async () => {
  const phone = await backend.phone().signIn()
  // Scans the pump, returns the sale that the reply shows and closes the socket, so that only the
  // server's memory links the scans.
  const saleOf = async (customer: typeof phone, visit?: string) => {
    const pump = await scan(customer, '16000106', visit)
    const {idTransaccion} = (await pump.next()).data.estadoSurtidor
    pump.socket.close()
    return idTransaccion
  }
  const sale = await saleOf(phone, 'first visit')
  expect(await saleOf(phone)).toBe(sale)
  const other = await saleOf(await backend.phone().signIn({phone: 56922222222}))
  expect(other).not.toBe(sale)
  // The pump knows this visit, so the reply shows the other customer's sale and leaves the pump
  // with them.
  expect(await saleOf(phone, 'first visit')).toBe(other)
  const order = {montoTelefono: 10_000, productoTelefono: '5'}
  // The amount is within the limits, but the pump has moved on to another sale, so the first one
  // no longer has a price.
  expect((await payWithCard(phone, sale, order)).data).toMatchObject({codigoRespuesta: 0})
})

test('fuel that was paid at a self-service pump and not taken is refunded, and earns no points', async () => {
  const phone = await backend.phone().signIn()
  const pump = await scan(phone, '16000105')
  const {idTransaccion} = (await pump.next()).data.estadoSurtidor
  pump.socket.close()
  const order = {montoTelefono: 12_500, productoTelefono: '4'}
  const cash = {tipoFormaPago: 'ESTACION', ...order}
  // 200 pesos is below the minimum of 500, and this sale doesn't offer payment in cash. Neither
  // attempt may use up the sale, because the next order pays for it.
  for (const refused of [{montoTelefono: 200}, cash]) {
    expect((await payWithCard(phone, idTransaccion, refused)).data).toMatchObject({codigoRespuesta: 0})
  }
  // The order names the wallet, but its id is that of a card: the back end charges and refunds the card.
  const wallet = {tipoFormaPago: 'BILLETERA'}
  expect((await payWithCard(phone, idTransaccion, {...order, ...wallet})).data).toMatchObject({codigoRespuesta: 3})
  // The refuelling ends 25 seconds after the payment; the rest leaves time for the payment itself.
  await phone.hurry(60)
  const receipt = await phone.people('telefono/personas/transaccionesconsultadetalle', {
    codigoTx: idTransaccion,
    codigoEmpresa: 'ORVELCOMBUSTIBLE',
  })
  // An adjustable pump gives 80 % of the amount: 10,000 of 12,500 pesos, so 2,500 go back. `Tipo`
  // 2 stands for an automatic refund, and the points are those for the fuel taken.
  expect(receipt.data.transaccion).toMatchObject({
    MontoTotal: 10_000,
    DataVuelto: {Tipo: 2, PagoInicial: 12_500, MontoAjuste: 2500},
    PuntosOrvel: [{ValorPuntos: 100}],
  })
})
