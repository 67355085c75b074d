import {expect, people, test, type Customer} from './journey'

const thisYear = new Date().getFullYear()

/** Sets the year; day and month stay those of today. */
async function chooseBirthYear({page}: Customer, year: number) {
  await page.getByRole('button', {name: /^Fecha de nacimiento/}).click()
  await page.getByLabel('Año').evaluate((wheel, row) => (wheel.scrollTop = row * 40), year - 1900)
  await page.getByRole('button', {name: new RegExp(`-${year}$`), includeHidden: true}).waitFor({state: 'attached'})
  await page.mouse.click(180, 40)
  await expect(page.getByLabel('Año')).toHaveCount(0)
}

test('a new user registers, after a birth date that is too young, two different passwords, a refusal and a lost response', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.open()
  await customer.enterPhone('999999999')
  await customer.enterCode('999999999')
  await customer.see('Ahora que validamos tu teléfono vincula tu correo electrónico.')
  await customer.fill('Correo electrónico', 'Fernanda@Correo.cl')
  await customer.tap('Continuar')

  await customer.see('Ingresa tu RUT')
  await customer.fill('RUT', '192846357')
  await expect(page.getByRole('button', {name: 'Continuar'})).toBeDisabled()
  await customer.fill('RUT', '192846358')
  await expect(page.getByLabel('RUT')).toHaveValue('19.284.635-8')
  await customer.tap('Volver')
  await expect(page.getByLabel('Correo electrónico')).toHaveValue('fernanda@correo.cl')
  await customer.tap('Continuar')
  await expect(page.getByLabel('RUT')).toHaveValue('19.284.635-8')
  await customer.tap('Continuar')

  await customer.see('¡Ya falta poco!')
  await customer.fill('Nombre', 'Fernanda')
  await customer.fill('Apellidos', 'Ríos Núñez')
  await chooseBirthYear(customer, thisYear - 17)
  await customer.tap('Continuar')
  await customer.see('Para continuar, debes ser mayor de 18 años')
  await customer.tap('Aceptar')
  await chooseBirthYear(customer, thisYear - 18)
  await customer.tap('Continuar')

  await customer.see('Crea tu contraseña')
  const create = page.getByRole('button', {name: 'Crear cuenta'})
  await page.getByRole('checkbox').click()
  await customer.fill('Contraseña', 'clave larga 1')
  await customer.fill('Repite tu contraseña', 'clave larga 2')
  await customer.hear('Las contraseñas no coinciden, inténtalo de nuevo')
  await expect(create).toBeDisabled()
  await customer.fill('Repite tu contraseña', 'clave larga 1')
  const refusal = {statusCode: '200', data: {codigoRespuesta: 1}}
  await backend.fail({operation: 'ingreso/usuario', kind: 'refuse', answer: refusal})
  await create.click()
  await customer.see('Error al registrar usuario')
  await customer.tap('Aceptar')
  await backend.fail({operation: 'ingreso/usuario', kind: 'lose'})
  await create.click()

  await customer.tap('Saltar')
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.see('¡Hola Fernanda! 👋')
})

test('a user who goes back from the first step starts again with empty fields', async ({customer}) => {
  const {page} = customer
  await customer.open()
  for (let visit = 0; visit < 2; visit++) {
    await customer.see('¡Hola! Necesitamos tu número de teléfono')
    await customer.enterPhone('999999999')
    await customer.enterCode('999999999')
    await expect(page.getByLabel('Correo electrónico')).toHaveValue('')
    await customer.fill('Correo electrónico', 'fernanda@correo.cl')
    await customer.tap('Volver')
  }
})

test('the system’s back leads to the step before, and never forward to a code that was used', async ({customer}) => {
  const {page} = customer
  const askedForPhone = async () => {
    await customer.see('¡Hola! Necesitamos tu número de teléfono')
    await expect(page.getByLabel('Número de teléfono')).toHaveValue('')
    await page.goForward()
    await expect(page).toHaveURL(/\/ingreso$/)
  }
  await customer.open()
  await customer.enterPhone('999999999')
  await page.goBack()
  await askedForPhone()

  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  await customer.see('¡Hola Ana!')
  await page.goBack()
  await askedForPhone()

  await customer.enterPhone('999999999')
  await customer.enterCode('999999999')
  await customer.fill('Correo electrónico', 'fernanda@correo.cl')
  await customer.tap('Continuar')
  await customer.see('Ingresa tu RUT')
  await page.goBack()
  await expect(page.getByLabel('Correo electrónico')).toHaveValue('fernanda@correo.cl')
  // Until a page is complete, it ignores the next step back.
  await page.waitForTimeout(500)
  await page.goBack()
  await askedForPhone()
})

test('a mistyped phone number is corrected in the middle', async ({customer, page}) => {
  await customer.open()
  const field = page.getByLabel('Número de teléfono')
  await field.fill('911112922')
  for (const _ of '22') await field.press('ArrowLeft')
  // The number is complete: the field accepts no further digit and loses none.
  await page.keyboard.type('5')
  await expect(field).toHaveValue('911112922')
  await field.press('Backspace')
  await field.press('Backspace')
  await page.keyboard.type('1')
  await page.keyboard.type('2')
  await expect(field).toHaveValue('911111222')
})
