import {chargeWithRefusedCard, startCharge} from './charge'
import {expect, people, test} from './journey'

test('a charge that a card refuses is paid with another one, after the car was unplugged', async ({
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

test('the end of a charge, and a link to it, leave the page open on which the user is', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.local('charger', {trouble: 'is unplugged'})
  await customer.scan('E-60001-2')
  await startCharge(customer)
  await customer.followPush('codigo_promocional')
  const field = page.getByRole('textbox').last()
  await field.fill('ABC')
  // After some time the car is unplugged, which ends the charge, and the bank accepts the payment.
  await expect(async () => {
    await backend.hurry(20)
    await expect(page.getByText('Pagamos la carga de tu auto.')).toBeVisible({timeout: 2000})
  }).toPass()
  await expect(field).toHaveValue('ABC')
  await customer.tap(/Ver$/)
  await customer.see('¡Pago exitoso!')
  await customer.tap('Entendido')
  await customer.tap('Volver al inicio')

  await customer.scan('E-60001-2')
  const connector = page.getByRole('radio', {name: /Libre/}).first()
  await connector.click()
  await customer.putAway(5)
  await customer.followPush('ambrel_cargaEnCurso')
  await customer.see('¡Pago exitoso!')
  await customer.tap('Entendido')
  await customer.see('Comprobante de compra')
  await page.goBack()
  await expect(connector).toBeChecked()
})

test('a user who cannot drag the slider ends the charge by pressing it', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.scan('E-60001-2')
  await startCharge(customer)
  const handle = customer.page.getByRole('button', {name: 'Desliza para finalizar'})
  await handle.click()
  await handle.press('Enter')
  await customer.see('Finalizando')
})

test(
  'the browser’s forward button opens a charge again with its present figures',
  {tag: '@keys'},
  async ({customer}) => {
    const {page, backend} = customer
    await customer.signIn(people.ana)
    await customer.scan('E-60001-2')
    await startCharge(customer)
    await page.goBack()
    await customer.see('¿Qué quieres hacer hoy?')
    await backend.hurryAndPause(100)
    await page.goForward()
    await customer.see(/^[1-9],\d\d kWh/)
  },
)
