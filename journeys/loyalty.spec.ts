import {expect, people, test} from './journey'

test('points are exchanged for a coupon only once after a lost response, and a double tap does not skip the result', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Brio')
  await customer.tap(/Tienes 12.345 puntos Brio/)
  await customer.tap('Buscar en catálogo')
  await customer.fill('Buscar en el catálogo', ' LATTE')
  await customer.see('1 resultado')
  await customer.tap(/Café latte mediano/)
  await customer.tap('Obtener cupón')
  await customer.see('Confirma tu uso de 900 puntos Brio')

  await backend.fail({operation: 'telefono/personas/canje', kind: 'lose'})
  await customer.doubleTap('Confirmar', /^Ver historial/)
  await customer.see('Tu canje sigue en proceso')
  await customer.tap('Ver historial')
  await customer.see('Canje en catálogo')
  await customer.see('Café latte mediano')
  await page.reload()
  await customer.tap(/^Cupones Brio/)
  await expect(page.getByRole('button', {name: /^Café latte mediano/})).toHaveCount(1)
  await customer.tap(/^Café latte mediano/)
  await customer.tap('Cerrar')
  await customer.tap('¿Tienes un código?')
  await customer.fill('Ingresa tu código', 'ana11111')
  await customer.tap('Confirmar')
  await customer.see('Este código es tuyo')
  await customer.tap('Entendido')
  await expect(page.getByRole('alert')).toHaveText('Este código es tuyo')
  await customer.fill('Ingresa tu código', 'brio 2026 ')
  await backend.fail({operation: 'CANJE_POST', kind: 'lose'})
  await customer.tap('Confirmar')
  await customer.see('¡Tu cupón está listo!')
  await customer.tap('Ir al inicio')
  await customer.see('11.445 puntos Brio')

  // The app accepts no typed code as short as this one.
  await backend.fail({operation: 'CANJE_POST', kind: 'offline', times: 9})
  await customer.followPush('referidos?codigo=AMIGO')
  await customer.tap('Entendido')
  await backend.mend()
  await customer.tap('Confirmar')
  await customer.see('No encontramos este código')
})

test('a link over the catalogue leaves its category and order, and the next visit loads all products again', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  const tab = (name: string) => page.getByRole('tab', {name}).last()
  const goBack = () => page.getByRole('button', {name: 'Volver'}).last().click()
  const markCheapestFirst = async () => {
    await customer.tap('Ordenar')
    await page.getByRole('radio', {name: 'Puntos de Menor a Mayor'}).click()
  }
  await customer.signIn()
  await customer.tap(/puntos Brio/)
  await markCheapestFirst()
  await customer.tap('Cerrar')
  await customer.see('Destacados')
  await markCheapestFirst()
  await customer.tap('Aplicar')
  await tab('Combustible').click()

  // Journeys are faster than users, and the app opens the same page only once within half a second.
  await page.waitForTimeout(500)
  const loaded = page.waitForResponse(/catalogoconsulta/)
  await customer.followPush('catalogo')
  await loaded
  await goBack()
  await expect(tab('Combustible')).toHaveAttribute('aria-selected', 'true')
  await customer.see('$30 menos por litro')
  await goBack()

  await backend.fail({operation: 'telefono/personas/catalogoconsulta', kind: 'offline'})
  await customer.tap(/puntos Brio/)
  await customer.see('Hubo un problema al cargar los productos')
  await goBack()
  await customer.tap(/puntos Brio/)
  await customer.see('Destacados')
  await customer.see('Café latte mediano')
})

test('a user without a programme joins Brio, and leaves it again', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.diego)
  await customer.tap('Brio')
  const join = page.getByRole('button', {name: 'Activar Brio Orvel'})
  await expect(join).toBeDisabled()
  await page.getByRole('checkbox').click()
  await customer.doubleTap('Activar Brio Orvel', /^Catálogo Brio/)
  await customer.see('Programa activo')

  await customer.tap('Cambiar programa')
  await page.getByRole('radio', {name: /^Millas/}).click()
  await customer.tap('Aplicar')
  await customer.see('¡Ouch! Esta fidelidad ya no está disponible.')
  await customer.tap('Entendido')
  await page.getByRole('radio', {name: /^Sin beneficios/}).click()
  await customer.tap('Aplicar')
  await customer.see('¡Cambia tu programa de beneficios!')
  await customer.tap('Salir')
  await customer.tap('Brio')
  await expect(join).toBeDisabled()
})
