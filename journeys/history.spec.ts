import type {Locator} from '@playwright/test'
import {expect, people, test, type Customer} from './journey'

const openHistory = async (customer: Customer) => {
  await customer.tap('Historial')
  await customer.see('Estás viendo el mes:')
}

/** Moves one month back with each key press. */
async function turnBack(wheel: Locator, months: number) {
  const before = Number(await wheel.getAttribute('aria-valuenow'))
  for (let turned = 1; turned <= months; turned++) {
    await wheel.press('ArrowUp')
    await expect(wheel).toHaveAttribute('aria-valuenow', String(before - turned))
  }
}

test('each month has its purchases and its total', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openHistory(customer)
  await customer.see('TINDRA PROVIDENCIA')
  await customer.see('$38.175')

  await customer.tap(/Estás viendo el mes/)
  await turnBack(page.getByRole('slider', {name: 'Mes'}), 1)
  await customer.tap('Aceptar')
  await customer.see('ORVEL RUTA 68 KM 22')
  await customer.see('$54.280')
  await expect(page.getByText('TINDRA PROVIDENCIA')).toHaveCount(0)

  await page.getByRole('tab', {name: 'Orvel Ambrel'}).click()
  await customer.see('AMBREL KENNEDY 5601')
  await page.getByRole('tab', {name: 'Puntos'}).click()
  await customer.tap(/Puntos vencidos/)
  await customer.see('Comprobante de Puntos')
  await customer.tap('Entendido')
  await customer.see('Estás viendo el mes:')
})

test('a purchase is rated from the history; a failure keeps the answers, and the rating is still there after a restart', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openHistory(customer)
  await customer.tap(/TINDRA PROVIDENCIA/)
  await customer.see('Comprobante de compra')
  await page.getByRole('radio', {name: '4'}).click()
  const comment = page.getByRole('textbox')
  await comment.fill('Muy amables')

  await backend.fail({operation: 'evaluacion/crea', kind: 'refuse'})
  await customer.tap('Finalizar')
  await customer.see('Tuvimos un problema')
  await customer.tap('Reintentar')
  await expect(comment).toHaveValue('Muy amables')
  await customer.tap('Finalizar')
  await customer.see('Gracias, valoramos tu opinión')
  await customer.see('Esta fue tu evaluación')

  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await openHistory(customer)
  await customer.tap(/TINDRA PROVIDENCIA/)
  await customer.see('Esta fue tu evaluación')
  await expect(page.getByRole('img', {name: '4 de 7'})).toBeVisible()
})

test('a history that could not be loaded can be requested again', async ({customer, backend}) => {
  await customer.signIn(people.ana)
  await backend.fail({operation: 'telefono/personas/transaccionesconsulta', kind: 'refuse'})
  await customer.tap('Historial')
  await customer.see(/error obteniendo los datos de tu historial/)
  await customer.tap('Reintentar')
  await customer.see('TINDRA PROVIDENCIA')
})
