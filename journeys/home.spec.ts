import {expect, people, test} from './journey'

test('a user finds a service in the list of all services, and returns home', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Ver todos los servicios')
  const sheet = page.getByRole('dialog')
  for (const category of ['Beneficios', 'Finanzas', 'Conveniencia', 'Movilidad', 'Sostenibilidad y nuevas energías']) {
    await expect(sheet.getByRole('heading', {name: category, exact: true})).toBeVisible()
  }
  await sheet.getByRole('button', {name: 'Parking digital'}).click()
  await customer.tap('En otro momento')
  await expect(sheet).toHaveCount(0)
  await expect(page).not.toHaveURL(/\/-\/hq$/)
  await page.goBack()
  await expect(page).toHaveURL(/\/-\/hq$/)
  await expect(sheet).toHaveCount(0)

  await customer.tap(/^Menú/)
  await customer.see('Administrador de dispositivos')
  await customer.tap('Cerrar')
  await expect(page).toHaveURL(/\/-\/hq$/)
})

test('a returning user sees the stored home without a connection, a message that it is old, and then the new one', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.see('12.345 puntos Brio')
  await backend.fail({operation: 'ingreso/equipo', kind: 'offline', times: 1000})
  await page.reload()
  await customer.see('12.345 puntos Brio')
  const notice = page.getByText('Estás sin conexión. Te mostramos lo último que sabemos.')
  await notice.waitFor()
  await customer.tap('Ver todos los servicios')
  // Taps work while the message is visible.
  await expect(notice).toBeVisible()
  await customer.see('Descubre más')

  const answered = page.waitForResponse(/validaequipo/)
  await backend.mend()
  expect((await answered).ok()).toBe(true)
  // The new user record does not close the page that is open.
  await expect(page.getByText('Descubre más')).toBeVisible()
})
