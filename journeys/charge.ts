import type {Page} from '@playwright/test'
import type {Customer} from './journey'

/** Moves the slider that ends a charge. */
async function slide(page: Page) {
  const box = (await page.getByRole('button', {name: 'Desliza para finalizar'}).boundingBox())!
  const y = box.y + box.height / 2
  await page.mouse.move(box.x + 10, y)
  await page.mouse.down()
  await page.mouse.move(box.x + 350, y, {steps: 6})
  await page.mouse.up()
}

/** Starts the charge on the page with the connectors. It then waits for the journey's next `hurry`. */
export async function startCharge(customer: Customer) {
  const {page, backend} = customer
  await page.getByRole('radio', {name: /Libre/}).first().click()
  // Only the first charge asks for the terms.
  for (const terms of await page.getByRole('checkbox').all()) await terms.click()
  await backend.pauseClock()
  await customer.tap('Iniciar carga')
  await customer.see('¡No cierres la App!')
  await backend.hurry(6)
  await customer.see('Carga en curso')
  await backend.pauseClock()
}

/** Charges a car, from home to the page that says that the card was refused. */
export async function chargeWithRefusedCard(customer: Customer) {
  const {backend} = customer
  await customer.scan('E-60001-2')
  await customer.see('Conectores')
  await customer.tap('Cambiar')
  await customer.page.getByRole('radio', {name: 'Mastercard'}).click()
  // The charger starts, but the response is lost.
  await backend.fail({operation: 'telefono_inicio_post', kind: 'lose'})
  await startCharge(customer)
  await backend.hurryAndPause(600)
  await slide(customer.page)
  await customer.see('Finalizando')
  await backend.hurry(6)
  await customer.see('Te vamos a redireccionar al pago')
  await backend.hurry(10)
  await customer.see('Reintenta el pago usando una tarjeta diferente')
}
