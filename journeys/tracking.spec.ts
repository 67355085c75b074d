import {expect, people, test} from './journey'

test('a parcel is tracked from its number to the code of its locker; failures change nothing', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Nimbo Express')
  await customer.see('Envía, recibe y sigue desde tu app Orvel')
  await customer.doubleTap('Continuar', /^Siguiente/)
  for (const step of ['Siguiente', 'Siguiente', 'Comenzar']) await customer.tap(step)

  const number = page.getByPlaceholder('Ingresa número de seguimiento')
  await number.fill('12345')
  await number.press('Enter')
  await customer.see(/contiene entre 9-10 dígitos/)
  await customer.tap('Cerrar aviso')
  await number.fill('Nº 12345 67890')
  await number.press('Enter')
  await customer.see('Tecno Norte')
  await customer.tap('Volver')
  await customer.tap('Quiero guardar mi orden')
  await customer.fill('Alias', 'Teclado')
  await customer.tap('Guardar')
  await customer.see('¡Listo! Tu seguimiento quedó guardado')
  await customer.tap('Cerrar aviso')
  await customer.tap('Editar seguimiento')
  await customer.fill('Alias', 'Ratón')
  await backend.fail({operation: 'tracking_actualizarorden_put', kind: 'refuse'})
  await customer.tap('Guardar')
  await customer.see('No pudimos procesar tu solicitud')
  await customer.see('Teclado')

  await page.getByRole('tab', {name: 'Envíos favoritos'}).click()
  await expect(page.getByRole('button', {name: /Teclado/})).toHaveCount(0)
  // A shipment from the list also opens offline, because lockers may be in basements.
  await backend.fail({operation: 'tracking_obtenerorden_get', kind: 'offline', times: 9})
  await customer.tap(/Polera nueva/)
  await customer.see(/No pudimos actualizar/)
  await customer.tap('Ver código de retiro')
  await customer.see('482905')
  const download = page.waitForEvent('download')
  await customer.tap('Descargar')
  expect((await download).suggestedFilename()).toBe('4081200731_locker_qr.png')

  await customer.tap('Volver')
  await backend.mend()
  await backend.hurry(7 * 24 * 3600)
  await customer.tap('Ver código de retiro')
  await customer.see('Este código de retiro ya no está vigente')
  await customer.see('Nadie lo retiró a tiempo.')
})

test('a link opens its shipment; without a response the user stays at home and reads why', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await customer.open('/tracking_orden?os=4081199820')
  await customer.see('No pudimos entregar tu paquete')
  await customer.page.goBack()
  await customer.see('Haz un seguimiento')
  await customer.page.goBack()
  await customer.see('¿Qué quieres hacer hoy?')

  await backend.fail({operation: 'tracking_obtenerorden_get', kind: 'offline'})
  await customer.open('/tracking_orden?os=4081199820')
  await customer.see('Hubo un problema al obtener tus seguimientos.')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('a user who follows a link while an alias is saved stays there, and finds the list when they return', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.open('/tracking_orden?os=4081200731')
  await customer.tap('Editar seguimiento')
  await customer.fill('Alias', 'Regalo')
  await backend.fail({operation: 'tracking_actualizarorden_put', kind: 'late', seconds: 1.5})
  await customer.tap('Guardar')
  await customer.followPush('promociones')
  await customer.see('¡Listo! Tu cambio quedó guardado')
  await page.waitForTimeout(500)
  await expect(page).toHaveURL(/\/promotions$/)
  await page.goBack()
  await customer.see('Seguimientos')
  await customer.see('Regalo')
  // A user who first came by a link finds the home again, not its introduction.
  await customer.tap('Volver')
  await customer.see('Haz un seguimiento')
})
