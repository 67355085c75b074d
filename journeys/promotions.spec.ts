import {expect, people, test} from './journey'

test('a promotion from home is explained, and used in the nearest store', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await page.getByText('Promociones y campañas').locator('..').getByText('Ver todos').click()
  await customer.tap('Desayuno Tindra')
  await customer.see('Café y medialuna por $2.490')
  await customer.tap('¿Cómo canjear promoción?')
  await customer.see('Haz clic en ¡Lo quiero!')
  await page.getByRole('button', {name: 'Cerrar'}).last().click()

  // The app explains why it needs the location before the browser asks for permission.
  await customer.tap('¡Lo quiero!')
  await customer.see('Permite la ubicación para')
  await customer.tap('No permitir')

  // The permission is granted, but the phone's location is switched off.
  await page.context().grantPermissions(['geolocation'])
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setGeolocationOverride', {})
  await customer.tap('¡Lo quiero!')
  await customer.see('Enciende tu GPS')
  await customer.tap('Salir')

  await page.context().setGeolocation({latitude: -33.4292, longitude: -70.6201})
  await customer.tap('¡Lo quiero!')
  await customer.see('Recibirás el descuento antes de pagar.')
  // A user who changes their mind returns through the store to the promotion.
  await customer.tap('Volver')
  await customer.see('Para retirar en')
  await customer.tap('Volver')
  await expect(page.getByRole('button', {name: '¡Lo quiero!'})).toBeVisible()

  const wanted = (await backend.analytics()).filter(
    ({name, parameters}) => name === 'boton_clic' && parameters?.boton_cta === 'cRaLoQuieroPromocion',
  )
  expect(wanted).toHaveLength(3)
})

test('a user without a card is asked to add one first', async ({customer}) => {
  await customer.signIn(people.diego)
  await customer.tap('Combo burger $3.990')
  await customer.tap('¡Lo quiero!')
  await customer.see('¡No tienes tarjetas!')
  await customer.tap('Salir')
  await expect(customer.page.getByText('¡No tienes tarjetas!')).toHaveCount(0)
})
