import {appLink} from './appLink'
import {expect, test} from './journey'

test('notifications stay read, also after a lost connection, and the filter only applies with "Aceptar"', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  const cards = page.getByRole('button', {name: /\d{2}\/\d{2}\/\d{4}/})
  const openNotifications = async () => {
    await customer.tap(/^Menú/)
    await customer.tap(/^Notificaciones/)
    await cards.first().waitFor()
  }
  const turnFilterTo = async (choice: string) => {
    await customer.tap('Filtrar')
    await page.getByText(choice, {exact: true}).click()
    await expect(page.getByRole('slider', {name: 'Filtrar'})).toHaveAttribute('aria-valuetext', choice)
  }

  await customer.signIn()
  await expect(page.getByRole('button', {name: /^Menú, 2 /})).toBeVisible()
  await openNotifications()
  await expect(cards).toHaveCount(4)

  await turnFilterTo('No leído')
  await page.goBack()
  await expect(cards).toHaveCount(4)
  await turnFilterTo('No leído')
  await customer.tap('Aceptar')
  await expect(cards).toHaveCount(2)

  // The message opens another page. The next start opens home and sends again that the message was read.
  const marked = () => page.waitForResponse(answer => !!answer.request().postData()?.includes('ACTUALIZA'))
  await backend.fail({operation: 'ACTUALIZA', kind: 'offline'})
  const markedLater = marked()
  await customer.tap(/^Nuevo cupón disponible/)
  await customer.see('Mis cupones')
  await page.reload()
  await markedLater
  await expect(page.getByRole('button', {name: /^Menú, 1 /})).toBeVisible()

  await openNotifications()
  await Promise.all([marked(), customer.tap(/^Completa tu misión/)])
  // Waits for the page, which may still be opening when the response arrives.
  await customer.see('Misiones Brio')
  await page.reload()
  await expect(page.getByRole('button', {name: 'Menú', exact: true})).toBeVisible()
  await openNotifications()
  await turnFilterTo('No leído')
  await customer.tap('Aceptar')
  await customer.see('No tienes notificaciones')
})

test(
  'a push notification opens a web page inside the app; a missing page shows an error and can be closed',
  {tag: '@frames'},
  async ({customer, backend}) => {
    const {page} = customer
    const push = (title: string, path: string) =>
      backend.push({
        phone: 56911111111,
        notification: {title, body: ''},
        data: {url: appLink(`/webview?url=${encodeURIComponent(backend.url + path)}&titulo=${title}`)},
      })
    await customer.signIn()
    await push('Bases', '/resources/terminos/brio.html')
    await customer.tap(/Bases/)
    const outside = page.frameLocator('iframe')
    await expect(outside.getByRole('heading', {name: 'Términos del programa Brio'})).toBeVisible()
    await customer.tap('Volver')

    await push('Oferta', '/resources/terminos/vencida.html')
    await customer.tap(/Oferta/)
    await customer.see('No fue posible mostrar la información')
    await customer.see('La URL solicitada no existe.')
    await page.getByRole('button', {name: 'Volver'}).last().click()
    await expect(page).toHaveURL(/\/-\/hq$/)

    const failures = (await backend.analytics()).filter(({name}) => name === 'errorWebviewHome')
    expect(failures).toHaveLength(1)
  },
)
