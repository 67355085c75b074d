import {expect, people, test} from './journey'
import {describeParcel, next, takeBag} from './parcel'

test('a parcel is described, paid and sent from a mailbox: with a discount, and only once after a lost response', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.scan('b100001')
  await describeParcel(customer, '510000001')
  await customer.tap('Volver')
  await expect(page.getByLabel('Descripción del contenido')).toHaveValue('Libros')
  await next(customer)
  await page.getByPlaceholder('Ingresar código').fill('TARJETA20')
  await customer.tap('Validar')
  await customer.see('Descuento aplicado')
  await customer.tap('Cerrar aviso')
  await customer.see('Pagar $2.792')
  await page.getByRole('radio', {name: /Envío por pagar/}).click()
  await customer.see('Tu código de descuento no es válido con este método de pago.')
  await expect(page.getByText('-$698')).toHaveCount(0)
  await page.getByRole('radio', {name: /Visa/}).click()
  await backend.fail({operation: 'motorpagoenvios_inicio_post', kind: 'lose'})
  await customer.tap('Pagar $3.490')
  await customer.see('Deposita tu envío en el buzón o entrega al atendedor')
  await customer.tap('Ver comprobante')
  await customer.see('Te llegará la boleta de Nimbo Express a tu correo')
  await customer.see('¿Cómo evaluarías tu experiencia?')
  await customer.tap('Cerrar')
  const refused = page.waitForResponse(
    answer => !!answer.request().postData()?.includes('envios_detalletransaccion_get'),
  )
  await backend.fail({operation: 'envios_detalletransaccion_get', kind: 'refuse'})
  await customer.putAway(10)
  await refused
  await page.waitForTimeout(500)
  await customer.see('Pago realizado')
  await customer.tap('Volver al inicio')
  for (const step of ['Siguiente', 'Siguiente', 'Comenzar']) await customer.tap(step)

  await customer.tap(/Envío a Bruno Rojas/)
  await customer.see('Deposita tu envío en el buzón o entrégalo al atendedor.')
  await customer.tap('Volver')
  await backend.hurry(11 * 3600)
  await customer.tap(/Envío a Bruno Rojas/)
  await customer.see('Tu paquete llegó a nuestro centro de distribución.')
})

test('a parcel that is started over another one leaves that one unchanged', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.scan('B100001')
  await describeParcel(customer, '510000001')
  await customer.followPush('tracking')
  await customer.tap('Continuar')
  await customer.tap('Siguiente')
  await customer.doubleTap('Siguiente', /Comenzar/)
  await customer.tap('Comenzar')
  await customer.tap('Hacer un envío')
  await customer.see('Acércate al centro de envíos Nimbo Express y escanea el código')
  await next(customer)
  await customer.typeScannedCode('B100002')
  await takeBag(customer, '520000001')
  await customer.see('Bolsa mediana')

  for (const page of ['Escoge una bolsa Nimbo', '¿Qué quieres hacer?', 'Acércate al centro', 'Haz un seguimiento']) {
    await customer.tap('Volver')
    await customer.see(page)
  }
  await customer.tap('Volver')
  await customer.see('Avenida Vicuña Mackenna 1234')
  await customer.tap('Pagar $3.490')
  await customer.see('N° 510000001')
})

test('after a declined card the user chooses another one and keeps the parcel', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.scan('B100001')
  await describeParcel(customer, '510000002')
  const choose = (card: RegExp) => page.getByRole('radio', {name: card}).last().click()
  await customer.tap('Cambiar')
  await choose(/Mastercard/)
  await customer.tap('Pagar $3.490')
  await customer.see('Tu banco rechazó el pago. Intenta con otro medio de pago.')
  await customer.tap('Cambiar método de pago')
  await choose(/Visa/)
  await customer.tap('Pagar $3.490')
  await customer.see('Deposita tu envío en el buzón o entrega al atendedor')
})

test('paid parcels are handed in together, and refused ones are listed apart', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.scan('B100001')
  await customer.tap(/Admisión de envíos/)
  await customer.see('Escanea el código OS en la etiqueta de tus paquetes')
  await next(customer)
  await customer.typeScannedCode('610000002')
  await customer.see('Falta poco, tienes 1 OS por admitir')
  await customer.tap('Agregar más OS')
  await customer.typeScannedCode('610000009')
  await customer.tap('Agregar')
  await customer.typeScannedCode('610000002')
  await customer.see('Tu OS 610000002 ya está en la lista')
  await customer.tap('Entendido')
  await customer.tap('Volver')
  await customer.see('Falta poco, tienes 2 OS por admitir')
  await customer.tap('Confirmar admisión')
  await customer.see('Deposita en el buzón sólo las OS que fueron admitidas.')
  await customer.see('No admitidas')
  await customer.tap('Volver al inicio')
  await customer.see('Haz un seguimiento')
})

test('a user who follows a link while their parcels are handed in stays there, and sees the result when they return', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.scan('B100001')
  await customer.tap(/Admisión de envíos/)
  await next(customer)
  await customer.typeScannedCode('610000002')
  await backend.fail({operation: 'motorpagoenvios_inicio_post', kind: 'lose'})
  await backend.fail({operation: 'envios_estadoconsulta_get', kind: 'offline', times: 99})
  await customer.tap('Confirmar admisión')
  await customer.followPush('promociones')
  await customer.see('Promociones')
  const found = page.waitForResponse(answer => !!answer.request().postData()?.includes('envios_estadoconsulta_get'))
  await backend.mend()
  await found
  await page.waitForTimeout(3000)
  await expect(page).toHaveURL(/\/promotions$/)
  await page.goBack()
  await customer.see('¡Listo! Deposita tus 3 paquetes en el buzón')
})

test('parcels whose admission was unclear are listed as admitted later, also one that was removed meanwhile', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await customer.scan('B100001')
  await customer.tap(/Admisión de envíos/)
  await next(customer)
  await customer.typeScannedCode('610000002')
  await customer.tap('Agregar más OS')
  await customer.typeScannedCode('610000004')
  await customer.tap('Agregar')
  await customer.tap('Volver')
  await backend.fail({operation: 'motorpagoenvios_inicio_post', kind: 'lose'})
  await backend.fail({operation: 'envios_estadoconsulta_get', kind: 'offline', times: 99})
  await customer.tap('Confirmar admisión')
  await customer.see('No pudimos saber si tus envíos fueron admitidos')
  await customer.tap('Volver a intentar')
  await customer.tap('Eliminar la OS 610000002')
  await customer.tap('Eliminar')
  await customer.see('Falta poco, tienes 1 OS por admitir')
  await backend.mend()
  await customer.tap('Confirmar admisión')
  await customer.see('¡Listo! Deposita tus 5 paquetes en el buzón')
  await customer.see('OS 610000002')
})
