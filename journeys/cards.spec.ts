import {expect, people, test} from './journey'
import {enterWallet, openWallet, typePin} from './wallet'

const pin = '271828'
const phone = 56911111111

test('card data are shown after the PIN; a card is blocked at once, and stays unchanged when that fails', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  await customer.tap(/^Tus tarjetas Orvel Pay/)
  await customer.tap(/^Tarjeta digital terminada en 4821/)
  const number = page.getByText('5196 0800 1234 4821')
  await customer.tap('Ver datos')
  await customer.see('Ingresa tu PIN de seguridad')
  await expect(number).toHaveCount(0)
  await typePin(customer, pin)
  await number.waitFor()

  await backend.fail({operation: 'gateway_tarjetas_modificar', kind: 'refuse'})
  await page.getByRole('switch', {name: 'Bloquear temporalmente'}).click()
  await customer.see('Tenemos un problema')
  await page.goBack()
  await expect(number).toHaveCount(0)
  await customer.see('Ver datos')

  await backend.pauseClock()
  await page.getByRole('switch', {name: 'Bloquear temporalmente'}).click()
  await customer.see('Bloqueando...')
  await backend.hurry(3)
  await customer.see('Tarjeta bloqueada')
  await page.getByRole('switch', {name: 'Desbloquear tarjeta'}).click()
  await typePin(customer, pin)
  await backend.hurry(3)
  await customer.see('Tarjeta desbloqueada')
})

test('a card from a store is activated with its code and a new card PIN', async ({customer, backend}) => {
  const {page} = customer
  await backend.local('card', {phone, kind: 'F', state: 'CERRADA'})
  await customer.signIn(people.ana)
  await openWallet(customer, pin)
  // The app asks for the PIN again when more than a few seconds have passed.
  await page.addLocatorHandler(page.getByText('Ingresa tu PIN de seguridad'), () => typePin(customer, pin))

  await customer.scan('c0ffee0000000000')
  await customer.tap('Comenzar')
  await customer.see('No pudimos activar tu tarjeta física Orvel Pay')
  await customer.tap('Volver a Orvel Pay')
  await customer.tap('Volver')

  await customer.scan('c0ffee0000000001')
  await backend.pauseClock()
  await customer.tap('Comenzar')
  await customer.see('Compra en comercios confiables y conocidos.')
  await backend.hurry(6)
  await customer.see('Crea la clave de tu tarjeta física')
  await typePin(customer, '4321')
  await customer.see('Repite la clave')
  // After a lost response the app sends the same PIN again by itself.
  await backend.fail({operation: 'gateway_tarjetas_modificarpin', kind: 'lose'})
  await typePin(customer, '4321')
  await customer.see('¡Listo! Úsala en el súper, tiendas y donde quieras')
  await customer.tap('Continuar')
  await customer.tap('Ir a tarjeta física')
  await customer.tap('Volver')
  await expect(page.getByRole('button', {name: /^Tarjeta física terminada en/})).toBeVisible()
})
