import {expect, people, test, type Customer} from './journey'
import {openWallet, typePin} from './wallet'

const choose = ({page}: Customer, name: string | RegExp) => page.getByRole('radio', {name}).last().click()

test('a tank fills live over a line that breaks, and is paid once though the answer is lost', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.scan('16000102')
  await customer.see('Carga de combustible')
  await customer.see(/litros - Gas 95/)
  await backend.hurry(8)
  // The pump has closed the connection by now; the app is there again for the end.
  await customer.page.waitForTimeout(1000)
  await backend.hurry(10)

  await customer.see('Detalle de compra')
  await choose(customer, /Orvel Pay/)
  await choose(customer, '$1.000')
  await backend.fail({operation: 'telefono/personas/venta', kind: 'lose'})
  await customer.tap(/^Pagar \$20/)
  await customer.tap('Continuar sin cupón')
  await typePin(customer, '271828')
  await customer.see('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.tap('Omitir')
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
  await customer.see('Orvel Av. Providencia 1234')
})

test('a card that is refused at a self-service pump makes way for another, and what is not loaded comes back', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('16000105')
  await customer.tap('Entendido')
  await choose(customer, '$20.000')
  await choose(customer, /^95/)
  await customer.tap('Continuar')
  await customer.tap('Cambiar')
  await choose(customer, /0000/)
  await customer.tap('Pagar $20.000')
  await customer.see('No fue posible realizar el pago')
  await customer.page.getByRole('button', {name: 'Cambiar'}).last().click()
  await choose(customer, /4417/)
  await customer.tap('Reintentar pago')
  await customer.see('Sigue las instrucciones en el surtidor')
  // Whoever closes the app and scans again finds their own load, not a pump to be paid once more.
  await customer.page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.scan('16000105')
  await customer.see('Sigue las instrucciones en el surtidor')
  await customer.page.getByRole('button', {name: 'Entendido'}).last().click()
  await customer.see('¿Qué quieres hacer hoy?')

  await backend.hurry(60)
  await customer.page.getByText('Tu carga terminó').click()
  await customer.see('Reversa automática')
  await customer.see('$4.000')
})

test('what was added to a load by mistake is left again, and the load is still there to be paid', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await customer.scan('16000102')
  await customer.see(/litros - Gas 95/)
  await backend.hurry(20)
  await customer.tap('Agregar otro producto')
  await customer.tap('Escanear QR')
  await customer.typeScannedCode('40000002')
  await customer.see('Pagar $11.990')
  await customer.tap('Volver')
  await customer.see('Pagar $19.053')
  await customer.tap('Volver')
  await customer.see('¡Hola Ana!')
})

test('a sale of the island is paid with another card where one is refused; one that somebody else has paid needs a new code', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('40000003')
  await customer.tap('Cambiar')
  await choose(customer, /0000/)
  await customer.tap('Pagar $25.300')
  await customer.see(/^Tu banco rechazó el pago/)
  await customer.tap('Reintentar pago')

  const data = {status_code: '500', user_message: 'Esta venta ya fue pagada.'}
  await backend.fail({
    operation: 'motorpagoorvelapp_iniciapago_post',
    kind: 'refuse',
    answer: {statusCode: '200', data},
  })
  await customer.tap('Pagar $25.300')
  await customer.see(/Esta venta ya fue pagada\.\s+Solicita un nuevo QR al atendedor/)
  await expect(customer.page.getByRole('button', {name: 'Reintentar pago'})).toBeHidden()
  await customer.tap('Entendido')
  await customer.see('¡Hola Bruno!')
})
