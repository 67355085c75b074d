import {expect, people, test} from './journey'

test('neither back nor a link passes new terms until they are accepted', async ({customer}) => {
  const {page} = customer
  await customer.open()
  await customer.enterPhone(people.carla.phone)
  await customer.enterCode(people.carla.phone)
  await customer.enterPassword()
  await customer.tap('Saltar')
  await customer.see('Tu privacidad nos importa')
  await page.goBack()
  await expect(page.getByText('Tu privacidad nos importa')).toBeVisible()

  await customer.open('/perfil_usuario')
  await customer.see('Tu privacidad nos importa')
  const accept = page.getByRole('button', {name: 'Aceptar'})
  await expect(accept).toBeDisabled()
  await page.getByRole('checkbox', {name: 'He leído y acepto todos los términos y condiciones'}).click()
  await page.getByRole('checkbox', {name: /política de privacidad/}).click()
  await expect(accept).toBeDisabled()
  await page.getByRole('checkbox', {name: /política de privacidad/}).click()
  await accept.click()

  await customer.see('Perfil')
  await customer.tap('Volver')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('a user whom new terms interrupt continues where they were, with the text that they had typed', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.open('/perfil_usuario')
  await customer.see('Perfil')
  await customer.fill('Nombre', 'Bruno Agüero')
  await backend.local('terms', {phone: 56922222222, tipo: 'appOrvel', status: 3})
  await customer.putAway(10)
  await customer.see('Tu privacidad nos importa')
  await page.getByRole('checkbox').click()
  await customer.tap('Aceptar')
  await expect(page.getByText('Tu privacidad nos importa')).toHaveCount(0)
  await page.waitForTimeout(1000)
  await expect(page.getByLabel('Nombre', {exact: true})).toHaveValue('Bruno Agüero')
  await expect(page).toHaveURL(/\/profile$/)
})

test('announced terms are shown once and can be closed', async ({customer, backend}) => {
  await backend.local('terms', {phone: 56911111111, tipo: 'appOrvel', status: 1})
  await customer.open()
  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  await customer.enterPassword()
  await customer.tap('Saltar')
  await customer.see('Nuevos términos y condiciones app Orvel')
  await customer.tap('Cerrar')
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.page.waitForTimeout(500)
  await expect(customer.page.getByText('Nuevos términos')).toHaveCount(0)
})
