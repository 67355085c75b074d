/*
 * Plays a customer at a store till: the phone connects to a till, receives the growing sale as
 * live messages, and pays for it by its transaction id with a separate request. The tests cover a
 * sale that is paid twice and one that is paid with an unknown coupon. Both move the clock
 * forward, first to let the till add products and then to let the payment finish.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'
import {enrol} from '../test/live'

const backend = runBackend()

type TillState = {idEstado: string; idTransaccion: string; totalAPagar: number; detalleVenta: unknown[]}

test('a till sends each product live, takes the payment once, and begins a new sale for the next customer', async () => {
  const phone = await backend.phone().signIn()
  const scan = () => enrol<{estadoCaja?: TillState}>(backend.url, phone, '37001001')
  const till = await scan()
  expect(await till.next()).toMatchObject({idMensaje: 'm1', statusCode: '200', data: {}})
  await phone.hurry(10)
  const counts: number[] = []
  let state: TillState
  do {
    state = (await till.next()).data.estadoCaja!
    counts.push(state.detalleVenta.length)
  } while (state.idEstado !== 'VENTA_PENDIENTE_DE_PAGO')
  // The last count repeats because the final message changes only the state to pending payment and
  // adds no product.
  expect(counts).toEqual([1, 2, 3, 4, 4])
  till.socket.close()

  const {idTransaccion, totalAPagar} = state
  const pay = (cupones = '') =>
    phone.people('telefono/personas/venta', {
      tipoFormaPago: 'ONECLICK',
      idFormaPago: 'tarjeta-ana-1',
      idTransaccion,
      cupones,
    })
  // Sent one after the other for the same transaction. The equal process number shows that the
  // second request did not start another payment.
  const [first, again] = [await pay(), await pay()]
  expect(again.data.numeroProceso).toBe(first.data.numeroProceso)
  await phone.hurry(3)
  const receipt = await phone.people('telefono/personas/transaccionesconsultadetalle', {
    codigoTx: idTransaccion,
    codigoEmpresa: 'TINDRA',
  })
  expect(receipt.data.transaccion).toMatchObject({TotalPago: totalAPagar})
  // Connecting to the same till again starts with empty data, not with the sale that was just
  // paid.
  const next = await scan()
  expect(await next.next()).toMatchObject({data: {}})
  next.socket.close()
})

test('a coupon that is not accepted refuses the payment, so that the user never pays more than the price on the screen', async () => {
  const phone = await backend.phone().signIn()
  const till = await enrol<{estadoCaja?: TillState}>(backend.url, phone, '37001002')
  await till.next()
  await phone.hurry(5)
  const {idTransaccion} = (await till.next()).data.estadoCaja!
  till.socket.close()
  const {data} = await phone.people('telefono/personas/venta', {
    tipoFormaPago: 'ONECLICK',
    idFormaPago: 'tarjeta-ana-1',
    idTransaccion,
    cupones: 'ORVEL-NADA',
  })
  await phone.hurry(3)
  // The outcome is asked for by process number after the clock has moved, since the refusal shows
  // in `estadoCierre` of this answer.
  const asked = await phone.get('people', `telefono/personas/venta?numeroProceso=${String(data.numeroProceso)}`, '{}')
  expect(asked.data).toMatchObject({estadoCierre: 'NOK'})
})
