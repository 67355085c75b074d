import {expect, people, test, type Customer} from './journey'

async function openProfile(customer: Customer) {
  await customer.open('/perfil_usuario')
  await customer.see('Perfil')
  return customer.page.getByLabel('Correo', {exact: true})
}

test('the profile can be saved only after a new e-mail was confirmed with its code', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  const mail = await openProfile(customer)
  await customer.see('Valida tu correo y aumenta seguridad de tu cuenta')
  const save = page.getByRole('button', {name: 'Guardar'})
  await expect(save).toBeDisabled()

  await mail.fill('Bruno.Nuevo@correo.cl')
  await page.goBack()
  await customer.see('¿Salir sin validar?')
  await customer.tap('Cancelar')
  await customer.tap('Validar')
  await customer.see('Ingresa el código de 6 dígitos')
  const late = await backend.code('bruno.nuevo@correo.cl')
  await backend.hurry(181)
  await customer.fill('Código', late)
  await customer.tap('Confirmar')
  await customer.see('El código que ingresaste ha caducado.')
  await customer.tap('Reenviar código ')
  const right = await backend.code('bruno.nuevo@correo.cl')
  await customer.fill('Código', right === '000000' ? '111111' : '000000')
  await customer.tap('Confirmar')
  await customer.see('El código que ingresaste es incorrecto.')
  await customer.tap('Borrar')
  await customer.fill('Código', right)
  await customer.tap('Confirmar')
  await customer.see('Correo validado')
  await customer.tap('Ir a perfil')

  await customer.fill('Nombre', 'Bruno Agüero')
  await backend.fail({operation: 'ingreso/usuario', kind: 'refuse'})
  await save.click()
  await customer.see('No pudimos procesar tu solicitud')
  await customer.tap('Entendido')
  await expect(page.getByLabel('Nombre', {exact: true})).toHaveValue('Bruno Agüero')
  await save.click()
  await customer.see('¿Qué quieres hacer hoy?')

  await expect(await openProfile(customer)).toHaveValue('bruno.nuevo@correo.cl')
  await expect(page.getByLabel('Nombre', {exact: true})).toHaveValue('Bruno Agüero')
  await expect(save).toBeEnabled()
})

test('a user who follows a link while the profile is saved stays there, and finds home when they return', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openProfile(customer)
  await customer.fill('Nombre', 'Anita')
  await backend.fail({operation: 'ingreso/usuario', kind: 'late', seconds: 1.5})
  await customer.tap('Guardar')
  await customer.followPush('promociones')
  const isSaved = async () => (await backend.analytics()).some(({name}) => name?.endsWith('perfil_guardar'))
  await expect.poll(isSaved, {timeout: 20_000}).toBe(true)
  await customer.page.waitForTimeout(500)
  await expect(customer.page).toHaveURL(/\/promotions$/)
  await customer.tap('Volver')
  await customer.see('¡Hola Anita!')
})

async function askForDeletion(customer: Customer, phone: string) {
  await openProfile(customer)
  await customer.tap('Eliminar cuenta')
  await customer.see('¿Quieres eliminar tu cuenta app Orvel?')
  await customer.tap('Motivo')
  await customer.tap('Otro')
  await customer.tap('Siguiente')
  await customer.see('Valida tu número')
  await customer.enterCode(phone)
}

test('a user with a wallet cannot delete the account, and reads whom to call', async ({customer}) => {
  await customer.signIn(people.ana)
  await askForDeletion(customer, people.ana.phone)
  await customer.see('Tu cuenta no pudo ser eliminada')
  await customer.page.goBack()
  await expect(customer.page.getByRole('button', {name: 'Llamar ahora'})).toBeVisible()
  await customer.tap('Salir')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('a deleted account is gone from the phone and the back end after a lost response', async ({customer, backend}) => {
  await customer.signIn(people.bruno)
  const before = await customer.secrets()
  expect(before.length).toBeGreaterThan(0)
  await backend.fail({operation: 'telefono/personas/usuarioeliminarconfirma', kind: 'lose'})
  await askForDeletion(customer, people.bruno.phone)
  await customer.see('¡Te vamos a extrañar!')
  // Closing the app at this moment must not leave data behind, either.
  await expect.poll(() => customer.secrets()).toEqual([])

  await customer.see('¡Hola! Necesitamos tu número de teléfono para que puedas ingresar a app Orvel.')
  await customer.enterPhone(people.bruno.phone)
  await customer.enterCode(people.bruno.phone)
  await customer.see('Ahora que validamos tu teléfono vincula tu correo electrónico.')
})
