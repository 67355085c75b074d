import {expect, test} from './journey'

const articles = 'api/v2/help_center/es/sections/:id/articles.json'
const sections = 'api/v2/help_center/es/categories/360001911913/sections.json'
const intruder = "<img src='' onerror='document.body.remove()'><script>document.body.remove()</script>"
const contents = "<a href='#donde'>Dónde</a><div style='height: 2000px'></div><h2 id='donde'>En cada negocio</h2>"

test(
  'help articles lie three levels deep, and back restores each list with its path',
  {tag: '@frames'},
  async ({customer, backend}) => {
    const {page} = customer
    const row = (name: string) => page.getByRole('button', {name, exact: true})
    await customer.signIn()
    await customer.tap(/^Menú/)

    await backend.fail({operation: sections, kind: 'offline'})
    await customer.tap('Ayuda')
    await customer.see(
      '😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda, por favor revisa tu conexión',
    )
    await customer.tap('Reintentar')

    await row('Orvel Pay').click()
    await backend.fail({operation: articles, kind: 'status', status: 404})
    await row('Transferencias y cobros').click()
    await customer.see('😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda')
    await customer.tap('Reintentar')
    await row('¿Cuánto demora una transferencia?').click()

    const article = page.frameLocator('iframe')
    await expect(article.getByText('Entre cuentas Orvel Pay es inmediata.')).toBeVisible()
    const trail = page.getByRole('list', {name: 'Estás en'}).getByRole('listitem')
    await expect(trail).toHaveText([
      'App Orvel',
      'Orvel Pay',
      'Transferencias y cobros',
      '¿Cuánto demora una transferencia?',
    ])
    await customer.tap('Volver')
    await expect(row('¿Cómo cobro a varias personas?')).toBeVisible()
    await expect(trail).toHaveText(['App Orvel', 'Orvel Pay', 'Transferencias y cobros'])
    await page.goBack()
    await expect(row('Tarjetas')).toBeVisible()
    await expect(trail).toHaveText(['App Orvel', 'Orvel Pay'])
    await customer.tap('Volver')
    await expect(trail).toHaveText(['App Orvel'])

    // Scripts in an article don't run. Its contents scroll to their place; other links open outside the app.
    await page.route('**/articles.json*', async route => {
      const answer = await (await route.fetch()).text()
      await route.fulfill({body: answer.replaceAll('"body":"', `"body":"${intruder}${contents}`)})
    })
    await row('Brio y cupones').click()
    await row('¿Dónde uso mis cupones?').click()
    await article.getByRole('link', {name: 'Dónde'}).click()
    await expect(article.getByText('En cada negocio')).toBeInViewport()
    await page.context().route('https://www.orvel.example/**', route => route.fulfill({body: 'Las bases'}))
    const opened = page.context().waitForEvent('page')
    await article.getByRole('link', {name: 'Ver las bases'}).click()
    await expect(await opened).toHaveURL('https://www.orvel.example/cupones')
    await expect(article.getByText('Cada cupón dice en qué negocio vale.')).toBeVisible()
  },
)
