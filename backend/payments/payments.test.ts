/*
 * Tests payments over HTTP as the app would make them, from adding a card to paying at a till.
 * `pay` starts a sale and `outcome` asks later how it ended, and the two use their codes
 * differently: in the tests below, 1 from `pay` is a refusal, while 1 from `outcome` means paid
 * and 0 refused by the bank.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

const backend = runBackend()

const methodsOf = async (phone: Phone) => {
  const {data} = await phone.get('people', 'telefono/personas/formadepago', '{}')
  return data.formasDePago as {CodigoFormaPago: string; TipoFormaPago: string; favorita: string}[]
}

/**
 * Sends `ONECLICK` whatever the id, so the tests vary just the sale, the payment form and the
 * coupons.
 */
const pay = (phone: Phone, qr_id: string, id_forma_pago = 'tarjeta-ana-2', cupones: string[] = []) =>
  phone.call('POST', 'paymentApp', 'telefono/personas/motorqrinicio', {
    qr_id,
    cupones,
    id_forma_pago,
    tipo_forma_pago: 'ONECLICK',
  })

const outcome = async (phone: Phone, sale: string) => {
  // A sale isn't settled when `pay` returns, so time has to pass before its result can be read.
  await phone.hurry(3)
  const {data} = await phone.get('paymentApp', `telefono/personas/motorqrconsultaqr?qr_id=${sale}`, '{}')
  return data.cod_respuesta
}

test('a successful visit to the bank’s page adds one card, even if the last page is loaded twice', async () => {
  const phone = await backend.phone().signIn()
  const before = await methodsOf(phone)
  const visit = async (end: string) => {
    const {data} = await phone.people('telefono/personas/formadepago', {tipoFormaPago: 'ONECLICK'})
    // The key of the visit is the last part of the page's address.
    const id = String(data.transbankUrl).split('/').at(-1)
    const body = new URLSearchParams(`visit=${id}&${end}`)
    // Sends the same form twice, like a browser that reloads the last page.
    for (let sent = 0; sent < 2; sent++) {
      await fetch(`${backend.url}/security/MPA1/PR/transbankrest/retorno`, {method: 'POST', body})
    }
  }
  // `rechazo` is what the button for a refusal adds, so the number is ignored and the list keeps
  // its length.
  await visit('numero=4051885600447755&rechazo=1')
  expect(await methodsOf(phone)).toHaveLength(before.length)
  await visit('numero=4051885600447755')
  expect(await methodsOf(phone)).toHaveLength(before.length + 1)
})

test('users can’t pay with, favour or remove the payment methods of others', async () => {
  const phone = await backend.phone().signIn()
  const foreign = {idFormaPago: 'tarjeta-bruno-1', tipoFormaPago: 'ONECLICK'}
  expect((await phone.people('telefono/personas/formadepagoeliminar', foreign)).body.statusCode).toBe('404')
  expect((await phone.people('telefono/personas/formadepagofavorita', foreign)).body.statusCode).toBe('404')
  expect((await pay(phone, 'q1000001', 'tarjeta-bruno-1')).data.cod_respuesta).toBe(1)
  const bruno = await backend.phone().signIn({phone: 56922222222})
  // Checks from the owner's side that the refused removal left the card in place.
  expect(await methodsOf(bruno)).toContainEqual(expect.objectContaining({CodigoFormaPago: foreign.idFormaPago}))
})

test('a sale that was sent twice is in the history once, and other users can’t pay it', async () => {
  const phone = await backend.phone().signIn()
  const bruno = await backend.phone().signIn({phone: 56922222222})
  await pay(phone, 'q1000001')
  await pay(phone, 'q1000001')
  // The card is bruno's own, so the refusal comes from the sale, which already belongs to the
  // first user.
  expect((await pay(bruno, 'q1000001', 'tarjeta-bruno-1')).data.cod_respuesta).toBe(1)
  expect(await outcome(phone, 'q1000001')).toBe(1)
  const {data} = await phone.people('telefono/personas/transaccionesconsulta')
  // Counts this merchant alone, because the history holds other purchases as well.
  const bought = (data.transacciones as {codigoEmpresa: string}[]).filter(one => one.codigoEmpresa === 'FALBO')
  expect(bought).toHaveLength(1)
})

test('a till refuses a coupon that is used up, and a negative tip', async () => {
  const phone = await backend.phone().signIn()
  const {data, body} = await pay(phone, 'q1000001', 'tarjeta-ana-2', ['ORVEL-NADA'])
  // Merges data and body so that one comparison covers both the code and the message.
  expect({...data, ...body}).toMatchObject({cod_respuesta: 1, userMessage: 'Tu cupón ya no está disponible.'})
  const sale = {CodigoTrx: 770_001, IdFormaPago: 'tarjeta-ana-1', propina: -5000}
  // In this operation, 0 is the code of a refusal.
  const answer = await phone.call('POST', 'sites', 'zumbra/venta/defineformapagomall', sale)
  expect(answer.data.codigoRespuesta).toBe(0)
})

test('a sale that the bank refused can still be paid; methods that the merchant does not accept are refused', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  await pay(bruno, 'q1000001', 'tarjeta-bruno-2')
  expect(await outcome(bruno, 'q1000001')).toBe(0)
  // Pays the same sale again with another card: a refusal by the bank must not use the sale up.
  await pay(bruno, 'q1000001', 'tarjeta-bruno-1')
  expect(await outcome(bruno, 'q1000001')).toBe(1)
  // This card has just paid another sale, so it is the merchant of `q1000003` that doesn't take
  // it.
  expect((await pay(bruno, 'q1000003', 'tarjeta-bruno-1')).data.cod_respuesta).toBe(1)
})
