import type {Page} from '@playwright/test'
import {people, test} from './journey'

/** Pulls the handle along its track. */
async function slide(page: Page) {
  const box = (await page.getByRole('button', {name: 'Desliza para finalizar'}).boundingBox())!
  const y = box.y + box.height / 2
  await page.mouse.move(box.x + 10, y)
  await page.mouse.down()
  await page.mouse.move(box.x + 350, y, {steps: 6})
  await page.mouse.up()
}

test('a car charges, is unplugged, and the charge that a card refuses is paid with another', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('E-60001-2')
  await customer.see('Conectores')
  await customer.tap('Cambiar')
  await customer.page.getByRole('radio', {name: 'Mastercard'}).click()
  await customer.page.getByRole('radio', {name: /Libre/}).first().click()
  await customer.page.getByRole('checkbox').click()
  // The charger begins, but the app does not hear it.
  await backend.fail({operation: 'telefono_inicio_post', kind: 'lose'})
  await customer.tap('Iniciar carga')
  await customer.see('¡No cierres la App!')
  await backend.hurry(6)
  await customer.see('Carga en curso')
  await backend.hurry(600)
  await slide(customer.page)
  await customer.see('Finalizando')
  await backend.hurry(6)
  await customer.see('Te vamos a redireccionar al pago')
  await backend.hurry(10)
  await customer.see('Reintenta el pago usando una tarjeta diferente')
  await customer.tap('Cambiar')
  await customer.page.getByRole('radio', {name: 'Visa'}).click()
  await customer.tap('Reintentar Pago')
  await backend.hurry(6)
  await customer.see('¡Pago exitoso!')
  await customer.tap('Entendido')
  await customer.see('Comprobante de compra')
  await customer.see('Plan suscripción')
})
