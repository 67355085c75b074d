import {appLink} from './appLink'
import {expect, people, test} from './journey'

test('an app link opens its page over home, also when the user has to sign in first', async ({customer}) => {
  const {page} = customer
  await customer.open('/perfil_usuario?utm_source=correo')
  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  await customer.enterPassword()
  await customer.tap('Saltar')
  await expect(page).toHaveURL(/\/-\/profile$/)

  await customer.tap('Volver')
  await customer.see('¿Qué quieres hacer hoy?')

  // The app opens a link only once: the next start ends at home.
  await page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/\/-\/hq$/)

  // An unknown path.
  await customer.open('/no_existe')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('each link opens its page over home, also after Android has ended the activity of the previous one', async ({
  customer,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  for (const [link, screen] of Object.entries({'/perfil_usuario': 'profile', '/promociones': 'promotions'})) {
    await customer.beginPage(link)
    await expect(page).toHaveURL(new RegExp(`/-/${screen}$`))
  }
  await customer.beginPage()
  await customer.see('¿Qué quieres hacer hoy?')
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/\/-\/hq$/)
})

test('a push notification is shown over the app; a tap marks it as read, opens its screen and is reported once', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.push({
    phone: 56911111111,
    notification: {title: 'Mira lo nuevo', body: 'Promociones solo para ti'},
    data: {idMensaje: 'aviso-1', url: appLink('/promociones')},
  })
  const markedAsRead = page.waitForRequest(request => !!request.postData()?.includes('"idMensaje":"aviso-1"'))
  await customer.tap(/Mira lo nuevo/)
  await markedAsRead
  await expect(page).toHaveURL(/\/promotions$/)
  // Each service has its own request, and these may arrive in any order.
  const reports = async () =>
    (await backend.analytics())
      .filter(({name}) => name === 'visualizacion_promociones')
      .map(({sink}) => sink)
      .sort()
  await expect.poll(reports).toEqual(['firebase', 'social'])
})

test('a user who opens a push notification returns to the page before, also when the same service was open below', async ({
  customer,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Pagar cuentas')
  await customer.tap('Ir a pagar')
  await customer.see('Detalle de pago')
  const links = {pagodecuentas: 'Pago de cuentas', catalogo: 'Cátalogo Brio', cashback_qemix: undefined}
  for (const [link, title] of Object.entries(links)) {
    await customer.followPush(link)
    // The last link has no title, because its path is unknown: a dialog says so.
    if (title) await page.getByRole('heading', {name: title}).waitFor()
    await page
      .getByRole('button', {name: title ? 'Volver' : 'Aceptar'})
      .first()
      .click()
    await expect(page).toHaveURL(/\/cuentas\/pago$/)
  }
  // A store whose code the user scans from there.
  await customer.followPush('escanear')
  await customer.typeScannedCode('50170015')
  await customer.tap('Comenzar')
  await customer.see('Para retirar en')
  await customer.tap('Volver')
  await expect(page).toHaveURL(/\/cuentas\/pago$/)
})

test('a purchase stays as it is while the user prepares another one of the same kind over it', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 4 cuentas')
  await customer.tap('Ir a pagar')
  await customer.see('4 cuentas')
  const pay = page.getByRole('button', {name: /^Pagar \$/})
  const price = await pay.textContent()
  await customer.followPush('pagodecuentas')
  await page.getByRole('checkbox', {name: 'Aguas Andinas'}).click()
  await customer.tap('Ir a pagar')
  // The list below also says "Pagarás 3 cuentas".
  await customer.see(/^3 cuentas$/)
  await customer.tap('Volver')
  await customer.tap('Volver')
  await customer.see('4 cuentas')
  await expect(pay).toHaveText(price!)

  await customer.followPush('remesas_destinatarios')
  await customer.tap(/Rosa Quispe/)
  await customer.tap('Enviar dinero')
  const sent = page.getByRole('textbox', {name: 'Envías'})
  await sent.fill('60000')
  await customer.tap('Simular')
  await page.getByRole('button', {name: 'Continuar'}).waitFor()
  await customer.followPush('remesas_simular')
  await customer.tap(/^País de destino/)
  await page
    .getByRole('radio', {name: /Argentina/})
    .first()
    .click()
  await expect(sent).toHaveValue('')
  await sent.fill('70000')
  await customer.tap('Volver')
  await customer.see('Rosa Quispe')
  await expect(sent).toHaveValue('60.000')
  await page.getByRole('button', {name: 'Continuar'}).waitFor()
})

test('a version that is too old asks for an update, in one dialog at a time, and does not scan', async ({
  customer,
  backend,
}) => {
  test.skip(!process.env.PHONES, 'Browsers update the app when they load it again')
  const {page} = customer
  await backend.local('app-version', {minimum: '99.0.0'})
  await customer.signIn(people.ana)
  await customer.see('Actualiza tu aplicación y descubre nuevas funcionalidades')
  await customer.open('/escanear')
  await customer.see('Actualiza tu aplicación y descubre nuevas funcionalidades')
  await expect(page.getByText('Para iniciar apunta al código y escanéalo')).toHaveCount(0)
  await page.context().route('https://apps.example/**', route => route.fulfill({body: 'La tienda'}))
  const shop = page.context().waitForEvent('page')
  await customer.tap('Actualizar')
  await expect(await shop).toHaveURL(/^https:\/\/apps\.example\/orvel\/(android|ios)$/)
  await expect(page.getByRole('button', {name: 'Actualizar'})).toHaveCount(0)
})

test('a session that is refused during the start is renewed, and home still opens', async ({customer, backend}) => {
  await customer.signIn(people.ana)
  await backend.fail({operation: 'telefono/personas/validaequipo', kind: 'status', status: 401})
  await customer.page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
})
