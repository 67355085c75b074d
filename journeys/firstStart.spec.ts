import {expect, people, test} from './journey'

test('a first start leads through number, code, password and introduction to home; the second goes straight there', async ({
  customer,
}) => {
  const {page} = customer
  await customer.open()
  await customer.see('¡Hola! Necesitamos tu número de teléfono para que puedas ingresar a app Orvel.')
  await expect(page.getByRole('button', {name: 'Continuar'})).toBeDisabled()
  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  await customer.see('¡Hola Ana!')
  await customer.enterPassword()
  await customer.see('Paga sin contacto en estaciones y tiendas')
  // Nothing of the sign-in is left below.
  await page.goBack()
  await expect(page.getByLabel('Contraseña')).toHaveCount(0)
  await customer.open()
  await customer.see('Paga sin contacto en estaciones y tiendas')
  await customer.tap('Siguiente')
  await customer.see('Paga tus compras en Tindra, carga tu zez! y más')
  await customer.tap('Siguiente')
  await customer.tap('Ingresar')
  await customer.see('¿Qué quieres hacer hoy?')

  await page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
  await expect(page.getByText('Siguiente')).toHaveCount(0)
})

test('a wrong code counts the attempts down, a wrong password keeps what was typed', async ({customer}) => {
  const {page} = customer
  await customer.open()
  await customer.enterPhone('+56 9 1111 1111')
  const right = await customer.backend.code(people.ana.phone)
  for (const left of ['Te quedan 2 intentos.', 'Te queda 1 intento.']) {
    await customer.fill('Código de 6 dígitos', right === '000000' ? '111111' : '000000')
    await customer.see('¡Ups! Hay un problema')
    await customer.tap('Aceptar')
    await customer.see(left)
    await expect(page.getByLabel('Código de 6 dígitos')).toBeFocused()
  }
  await customer.tap('Reenviar el código')
  await customer.see('¡Reenviado!')
  await customer.tap('Aceptar')
  await expect(page.getByText(/Te quedan/)).toHaveCount(0)
  await customer.enterCode(people.ana.phone)
  await customer.enterPassword('Orvel2023')
  await customer.see('Tenemos un problema')
  await customer.tap('Aceptar')
  await expect(page.getByLabel('Contraseña', {exact: true})).toHaveValue('Orvel2023')
  await customer.enterPassword()
  await customer.see('Saltar')
})

test('without a connection at the start the app says so, and goes on when there is one', async ({
  customer,
  backend,
}) => {
  await backend.fail({operation: 'ingreso/equipo', kind: 'offline', times: 1000})
  await customer.open()
  await customer.see('Error inesperado, compruebe su conexión a internet')
  // Whoever chooses larger letters meanwhile finds the app at its start.
  await customer.beginPage()
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await customer.tap('Aceptar')
  // Who knows of it types in peace, and goes on as soon as there is a line.
  await customer.fill('Número de teléfono', people.ana.phone)
  await customer.page.waitForTimeout(3000)
  await backend.mend()
  await customer.tap('Continuar')
  await customer.see('Valida tu número')
})

test('who signs out leaves nothing to the next person on the phone', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  // As long as the back end knows the session, the person stays signed in.
  await backend.fail({operation: 'ingreso/tokendelete', kind: 'refuse'})
  await customer.tap('Cerrar sesión')
  await customer.tap('Entendido')
  await expect(page.getByLabel('Nombre', {exact: true})).toHaveValue('Ana')
  await backend.local('push', {phone: 56911111111, notification: {title: 'Carla te cobró', body: '$6.500'}, data: {}})
  await customer.see('Carla te cobró')
  await customer.tap('Cerrar sesión')
  await customer.see('¡Hola! Necesitamos tu número de teléfono para que puedas ingresar a app Orvel.')
  await expect(page.getByLabel('Número de teléfono')).toHaveValue('')
  await expect(page.getByText('Carla te cobró')).toHaveCount(0, {timeout: 3000})
  await page.goForward()
  await expect(page).toHaveURL(/\/ingreso$/)
  await customer.enterPhone(people.bruno.phone)
  await customer.enterCode(people.bruno.phone)
  await customer.see('¡Hola Bruno!')
  await expect(page.getByLabel('Contraseña', {exact: true})).toHaveValue('')
  await expect(page.getByRole('button', {name: 'Iniciar sesión'})).toBeDisabled()
  await customer.enterPassword()
  await customer.see('¡Hola Bruno! 👋')
  await expect(page.getByText(/\bAna\b/)).toHaveCount(0)
})

test('a phone without any room lets people in all the same', async ({customer}) => {
  await customer.fillStorage()
  await customer.signIn(people.ana)
})

test('a phone that fills up later keeps its session through each start', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.fillStorage()
  for (let start = 0; start < 3; start++) {
    const renewed = customer.page.waitForResponse(/equipo/)
    await customer.open()
    await renewed
    await customer.see('¿Qué quieres hacer hoy?')
    await customer.page.waitForTimeout(1500)
    await expect(customer.page).toHaveURL(/\/-\/hq$/)
    // Until the back end has let go of every token that a newer one has replaced.
    await customer.backend.hurry(120)
  }
})

test('whatever the app has stored and can no longer read is made anew', async ({customer}) => {
  const {page} = customer
  const findStation = async () => {
    await customer.tap('Mapa')
    await customer.see('Orvel Av. Providencia 1234')
  }
  await customer.signIn(people.ana)
  await findStation()
  await customer.damageDatabases()
  await customer.open()
  // A phone's session lies in such a file as well, a browser's does not.
  const start = page.getByLabel('Número de teléfono')
  await start.or(page.getByText('¿Qué quieres hacer hoy?')).first().waitFor()
  if (await start.isVisible()) await customer.signIn(people.ana)
  await findStation()
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
})
