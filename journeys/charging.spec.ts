import {chargeWithRefusedCard} from './charge'
import {people, test} from './journey'

test('a car charges, is unplugged, and the charge that a card refuses is paid with another', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await chargeWithRefusedCard(customer)
  await customer.tap('Cambiar')
  await customer.page.getByRole('radio', {name: 'Visa'}).click()
  await customer.tap('Reintentar Pago')
  await backend.hurry(6)
  await customer.see('¡Pago exitoso!')
  await customer.tap('Entendido')
  await customer.see('Comprobante de compra')
  await customer.see('Plan suscripción')
})
