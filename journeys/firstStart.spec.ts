import {expect, people, test} from './journey'
import {openWallet} from './wallet'

test('the first start leads through number, code, password and introduction to home; the second one opens home at once', async ({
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
  // The pages of the sign-in are closed.
  await page.goBack()
  await expect(page.getByLabel('Contraseña')).toHaveCount(0)
  await customer.open()
  await customer.see('Paga sin contacto en estaciones y tiendas')
  await customer.tap('Siguiente')
  await customer.see('Paga tus compras en Tindra, carga tu zez! y más')
  await customer.doubleTap('Siguiente', /Ingresar/)
  await customer.tap('Ingresar')
  await customer.see('¿Qué quieres hacer hoy?')

  await page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
  await expect(page.getByText('Siguiente')).toHaveCount(0)
})

test('a wrong code reduces the attempts left, and a wrong password stays in the field', async ({customer}) => {
  const {page} = customer
  await customer.open()
  await customer.enterPhone('+56 9 1111 1111')
  const right = await customer.backend.code(people.ana.phone)
  for (const left of ['Te quedan 2 intentos.', 'Te queda 1 intento.']) {
    await customer.fill('Código de 6 dígitos', right === '000000' ? '111111' : '000000')
    await customer.hear('El código que ingresaste es incorrecto.')
    await customer.tap('Aceptar')
    await customer.hear(left)
    await expect(page.getByLabel('Código de 6 dígitos')).toBeFocused()
  }
  await customer.tap('Reenviar el código')
  await customer.see('¡Reenviado!')
  await customer.tap('Aceptar')
  await expect(page.getByLabel('Código de 6 dígitos')).toBeFocused()
  await expect(page.getByText(/Te quedan/)).toHaveCount(0)
  await customer.enterCode(people.ana.phone)
  await customer.enterPassword('Orvel2023')
  await customer.see('Tenemos un problema')
  await customer.tap('Aceptar')
  await expect(page.getByLabel('Contraseña', {exact: true})).toHaveValue('Orvel2023')
  await customer.enterPassword()
  await customer.see('Saltar')
})

test('while the app waits for a response, a screen reader cannot reach the page below, and then returns there', async ({
  customer,
}) => {
  const {page} = customer
  let answer = () => {}
  const answered = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/ingreso/token', async route => {
    await answered
    await route.continue()
  })
  await customer.open()
  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  const recovery = page.getByRole('link', {name: 'Recuperar contraseña'})
  const isReachable = async () =>
    process.env.PHONES ? (await recovery.count()) > 0 : recovery.evaluate(link => !link.closest('[inert]'))
  await customer.enterPassword('Orvel2023')
  await customer.hear('Cargando')
  // The announcement may be an earlier one, so the page below may still be reachable for a moment.
  await expect.poll(isReachable).toBe(false)
  answer()
  await customer.tap('Aceptar')
  await expect.poll(isReachable).toBe(true)
  await expect(page.getByRole('button', {name: 'Iniciar sesión'})).toBeFocused()
})

test('a start without a connection says so, and continues once there is one', async ({customer, backend}) => {
  await backend.fail({operation: 'ingreso/equipo', kind: 'offline', times: 1000})
  await customer.open()
  await customer.see('Error inesperado, compruebe su conexión a internet')
  // Starts a new activity, as Android may do while the app waits.
  await customer.beginPage()
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await customer.tap('Aceptar')
  // No further message interrupts typing, and the user continues as soon as there is a connection.
  await customer.fill('Número de teléfono', people.ana.phone)
  await customer.page.waitForTimeout(3000)
  await backend.mend()
  await customer.tap('Continuar')
  await customer.see('Valida tu número')
})

test('a sign-out leaves no data for the next user of the phone', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  // If the back end refuses the sign-out, the user stays signed in.
  await backend.fail({operation: 'ingreso/tokendelete', kind: 'refuse'})
  await customer.tap('Cerrar sesión')
  await customer.tap('Entendido')
  await expect(page.getByLabel('Nombre', {exact: true})).toHaveValue('Ana')
  await backend.push({phone: 56911111111, notification: {title: 'Carla te cobró', body: '$6.500'}, data: {}})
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

test('a user can sign in on a phone with full storage', async ({customer}) => {
  await customer.fillStorage()
  await customer.signIn(people.ana)
})

test('a phone whose storage is full later keeps its session through each start', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.fillStorage()
  for (let start = 0; start < 3; start++) {
    const renewed = customer.page.waitForResponse(/equipo/)
    await customer.open()
    await renewed
    await customer.see('¿Qué quieres hacer hoy?')
    await customer.page.waitForTimeout(1500)
    await expect(customer.page).toHaveURL(/\/-\/hq$/)
    // Replaced tokens expire on the back end.
    await customer.backend.hurry(120)
  }
})

test('a sign-out on a phone with full storage lasts, and leaves no data of the user', async ({customer}) => {
  const place = 'Viña del Mar, Valparaíso, Chile'
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.tap('Mapa')
  await customer.tap('Busca por ciudad o comuna')
  await customer.page.getByRole('textbox').fill('vina del')
  await customer.tap(place)
  await customer.tap(place)
  await customer.see('Búsquedas recientes')
  await customer.fillStorage()
  await customer.open()
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  await customer.tap('Cerrar sesión')
  for (let start = 0; start < 2; start++) {
    await customer.see('¡Hola! Necesitamos tu número de teléfono para que puedas ingresar a app Orvel.')
    await customer.page.waitForTimeout(1500)
    await expect(customer.page).toHaveURL(/\/ingreso$/)
    const ofAna = /wallet|Wallet|kLastUserRecord|kContactId/
    expect((await customer.secrets()).filter(key => ofAna.test(key))).toEqual([])
    await customer.open()
  }
  await customer.signIn(people.bruno)
  await customer.tap('Mapa')
  await customer.tap('Busca por ciudad o comuna')
  await customer.page.waitForTimeout(1000)
  await expect(customer.page.getByText('Búsquedas recientes')).toHaveCount(0)
})

test('damaged databases are created again', async ({customer}) => {
  const {page} = customer
  const findStation = async () => {
    await customer.tap('Mapa')
    await customer.see('Orvel Av. Providencia 1234')
  }
  await customer.signIn(people.ana)
  await findStation()
  await customer.damageDatabases()
  await customer.open()
  // Phones also store the session in a database file, so the user has to sign in again there. Browsers don't.
  const start = page.getByLabel('Número de teléfono')
  await start.or(page.getByText('¿Qué quieres hacer hoy?')).first().waitFor()
  if (await start.isVisible()) await customer.signIn(people.ana)
  await findStation()
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
})
