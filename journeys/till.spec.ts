import {expect, people, test} from './journey'

test('a till’s sale is followed live and paid once with a coupon, though the answer is lost', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.scan('37001002')
  await customer.see('Compra en tienda')
  await customer.see('Tus productos (1 ud)')
  await customer.see('Detalle de compra')
  await customer.tap('Pagar $1.690')
  await customer.see('¿Ya revisaste tus cupones?')
  await page
    .getByRole('radio', {name: /Gift card/})
    .last()
    .click()
  await page.getByRole('button', {name: 'Pagar $0'}).waitFor({state: 'attached'})
  await backend.fail({operation: 'personas/venta', kind: 'lose'})
  await customer.tap('Usar cupón')
  await customer.see('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
  await page.getByText('Gift card Tindra').last().waitFor()
})

test('a refused card leads to another way to pay the same sale', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.scan('37001002')
  await customer.see('Detalle de compra')
  await customer.tap('Cambiar')
  await page.getByRole('radio', {name: /0000/}).click()
  await customer.tap(/^Pagar/)
  await customer.see('No fue posible realizar el pago')
  await customer.tap('Cambiar')
  await page.getByRole('radio', {name: /4417/}).last().click()
  await customer.tap('Reintentar pago')
  await customer.see('¡Aprobadísimo!')
})

test('a coupon leads to the store around the person, and its product gets cheaper', async ({customer}) => {
  const {page} = customer
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({latitude: -33.4292, longitude: -70.6201})
  await customer.signIn(people.ana)
  await customer.open('/cupones')
  await customer.tap(/Café de regalo/)
  await customer.tap('Ir a canjear')
  await customer.see('Elige un producto')
  await expect(page.getByRole('button', {name: 'Continuar al carro'})).toBeDisabled()
  await page.getByRole('radio', {name: /Capuchino/}).click()
  await page.getByRole('radio', {name: /Mediano/}).click()
  await page.getByRole('radio', {name: /Entera/}).click()
  await customer.tap(/^Agregar \$/)
  await customer.tap('Continuar al carro')
  await customer.see('¡Cupón agregado a tu carrito!')
  await page.getByRole('button', {name: 'Continuar', exact: true}).last().click()
  await customer.tap('No, gracias')
  await customer.see('Detalle de compra')
  await customer.see('-$1.990')
  await customer.see('Pagar $300')
})
