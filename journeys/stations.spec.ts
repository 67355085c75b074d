import {expect, people, test} from './journey'

test.use({permissions: ['geolocation'], geolocation: {latitude: -33.4293, longitude: -70.6202}})

test("a station's page shows prices, services and live chargers, and says when a favourite was not saved", async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Mapa')
  await customer.tap(/Orvel Av. Providencia 1234/)
  await customer.see('Precios combustible')
  await customer.tap(/Abierto|Cerrado/)
  await expect(page.getByText('07:00 - 00:00')).toBeVisible()

  const favourite = page.getByRole('switch', {name: 'Favorito'})
  await backend.fail({operation: 'mapa/favoritos', kind: 'refuse'})
  await favourite.click()
  await customer.see('Error al eliminar favorito')
  await expect(favourite).toBeChecked()
  // The change was made, although the response was lost.
  await backend.fail({operation: 'mapa/favoritos', kind: 'lose'})
  await favourite.click()
  await customer.see('Eliminado de favoritos')

  await page.getByRole('tab', {name: 'Tindra'}).click()
  await customer.see('Café de grano')

  await backend.fail({operation: 'mapa/ficha', kind: 'status', status: 500})
  await page.getByRole('tab', {name: 'Ambrel'}).click()
  await customer.see('No es posible cargar la información')
  await customer.tap('Reintentar')
  await customer.see('En conectores del mismo tipo (DC o AC) no es posible realizar una carga simultánea')
  await customer.tap('Cargador 2')
  await expect(page.getByText('$219/kWh')).toBeVisible()
  await expect(page.getByText('$329/kWh')).toBeHidden()
})

test('a user who scans a charger on the page of its station returns there', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.tap('Mapa')
  await customer.tap(/Orvel Av. Providencia 1234/)
  await customer.page.getByRole('tab', {name: 'Ambrel'}).click()
  await customer.tap('Escanear cargador')
  await customer.typeScannedCode('E-60001-1')
  await customer.see('Iniciar carga')
  await customer.tap('Volver')
  await customer.see('Cómo llegar')
})

test('the page of another company leads to Orvel’s stations nearby', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.diego)
  await customer.tap('Mapa')
  const panel = page.getByRole('region', {name: 'Estaciones'})
  await panel
    .getByRole('button', {name: /Petrobras|Shell|Enex/})
    .first()
    .click()
  await customer.see('Precios combustible')
  await expect(page.getByRole('switch', {name: 'Favorito'})).toHaveCount(0)
  await customer.tap('Estaciones Orvel cercanas')
  await expect(panel.getByRole('button', {name: /Petrobras|Shell|Enex/})).toHaveCount(0)
  await panel.getByRole('button', {name: /Orvel/}).first().waitFor()
})

// Only for browsers: `PhonePage` can switch the location off, but not keep the app searching for it.
test(
  'a store does not count as far away before the user is located; then they can order there, and return to the map',
  {tag: '@permission'},
  async ({customer}) => {
    const {page} = customer
    const phone = await page.context().newCDPSession(page)
    await phone.send('Emulation.setGeolocationOverride', {})
    await customer.signIn(people.ana)
    await customer.tap('Mapa')
    await customer.tap('Comparar todas las compañías')
    await page.getByRole('tab', {name: 'Tienda'}).click()
    await customer.tap(/^Tindra Alameda Santiago Centro/)
    await customer.see('Estamos buscando tu ubicación')
    await page.context().setGeolocation({latitude: -33.4437, longitude: -70.6535})
    await page.getByRole('button', {name: 'Comenzar pedido', disabled: false}).waitFor()
    await customer.see(/^\d+(,\d)? km$/)
    await customer.tap('Comenzar pedido')
    await customer.see('Para retirar en')
    await customer.tap('Volver')
    await page.getByRole('tab', {name: 'Tienda'}).waitFor()
  },
)
