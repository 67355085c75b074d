import {expect, people, test} from './journey'

test.use({permissions: ['geolocation'], geolocation: {latitude: -33.4378, longitude: -70.6304}})

test('a user finds a station with filters, saves it as a favourite, and searches another town', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.diego)
  await customer.tap('Mapa')
  const panel = page.getByRole('region', {name: 'Estaciones'})
  const cards = panel.getByRole('button', {name: /Petrobras|Orvel|Shell|Aramco|Enex/})
  await cards.first().waitFor()

  await customer.tap('Filtrar')
  await page.getByRole('switch', {name: 'Solo Orvel'}).click()
  await page.getByRole('dialog').getByRole('button', {name: 'Filtrar'}).click()
  await expect(panel.getByRole('button', {name: /Petrobras|Shell/})).toHaveCount(0)

  await customer.tap('Gasolina 93')
  await page.getByRole('radio', {name: 'Diésel'}).click()
  await panel.getByText('Diésel').waitFor()

  const [name] = (await cards.first().innerText()).match(/^Orvel .+/m)!
  await cards.first().click()
  await page.getByRole('heading', {name}).waitFor()
  await page.getByRole('switch', {name: 'Favorito'}).click()
  await customer.see('Guardado en favoritos')
  await page.goBack()
  await panel.getByRole('button', {name}).getByRole('img', {name: 'Favorita'}).waitFor()

  await customer.tap('Busca por ciudad o comuna')
  await page.getByRole('textbox').fill('vina del')
  await customer.tap('Viña del Mar, Valparaíso, Chile')
  await panel
    .getByText(/Viña del Mar/)
    .first()
    .waitFor()
  await customer.tap('Viña del Mar, Valparaíso, Chile')
  await customer.see('Búsquedas recientes')
  await page.goBack()

  await page.getByRole('tab', {name: 'Ambrel'}).click()
  await panel
    .getByText(/Libre|En uso/)
    .first()
    .waitFor()
  await page
    .getByRole('button', {name: /^Ambrel /})
    .first()
    .waitFor()
})

test('a map that cannot be loaded shows an error and returns home; later it shows the stored stations', async ({
  customer,
  backend,
  page,
}) => {
  // The app already requests the stations on the home page.
  await backend.fail({operation: 'mapa/pines', kind: 'status', status: 500, times: 9})
  await customer.signIn(people.diego)
  await customer.tap('Mapa')
  await customer.see('No es posible ingresar al mapa.')
  await backend.mend()
  await customer.tap('Entendido')
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.tap('Mapa')
  await page.getByRole('tab', {name: 'Combustible'}).waitFor()
  await customer.tap('Volver')

  await backend.fail({operation: 'mapa/pines', kind: 'status', status: 500})
  await customer.tap('Mapa')
  await customer.see('Los precios pueden haber cambiado.')
  await page.getByRole('region', {name: 'Estaciones'}).getByRole('button', {name: /Orvel/}).first().waitFor()
})
