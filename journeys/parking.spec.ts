import {Customer, expect, people, test} from './journey'

test('parking that cannot be loaded shows an error and returns home; without the payment methods it opens', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await backend.fail({operation: 'parking_usuario_get', kind: 'status', status: 500})
  await customer.tap('Parking digital')
  await customer.see('Ups ¡Hemos tenido un problema!')
  await customer.tap('Entendido')
  await customer.see('¿Qué quieres hacer hoy?')
  await backend.fail({operation: 'telefono/personas/formadepago', kind: 'status', status: 500})
  await customer.tap('Parking digital')
  await customer.tap('En otro momento')
  await customer.see('Visa')
})

test('another card pays a parking debt after a refused one, and only once after a lost response', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.open('/parkingpago')
  await customer.see('Tienes un cobro pendiente de $3.200')
  await customer.tap('Pagar $3.200')
  await customer.tap('Cambiar')
  await customer.page.getByRole('radio', {name: 'Mastercard'}).click()
  await customer.page.getByText('****0000').waitFor()
  await customer.doubleTap('Pagar $3.200', /^Cambiar método de pago/)
  await customer.see('No pudimos procesar tu pago')
  await customer.tap('Cambiar método de pago')
  await customer.page.getByRole('radio', {name: 'Visa'}).click()
  await customer.page.getByText('****4417').waitFor()
  await backend.fail({operation: 'parking_usuario_pagomanual', kind: 'lose'})
  await customer.tap('Pagar $3.200')
  await customer.see('¡Aprobadisimo!')
  await customer.tap('En otro momento')
  await customer.page.getByRole('tab', {name: 'Últimos movimientos'}).click()
  await expect(customer.page.getByText('Mall del Centro')).toHaveCount(1)
})

test('a new user accepts the terms; a plate that belongs to another app is refused, and their own one is added', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.diego)
  await customer.tap('Parking digital')
  await customer.page.getByRole('checkbox', {name: 'Todos los términos y condiciones'}).click()
  await customer.tap('Continuar')
  await customer.see('Tu privacidad nos importa')
  await customer.tap('Continuar')
  await customer.fill('Patente', 'zzzz99')
  await customer.doubleTap('Registrar', /Salir/)
  await customer.see('Tu auto está registrado en otra aplicación')
  await customer.tap('Salir')
  await customer.fill('Patente', 'HHJJ21')
  await customer.tap('Registrar')
  await customer.see('Tu auto ha sido registrado exitosamente')
  await backend.hurry(10)
  await customer.tap('Aceptar')
  await customer.see('Agrega tu método de pago favorito')
  await customer.tap('Cerrar')
  await customer.tap('En otro momento')
  await customer.see('Mi auto 1')
})

test('back first closes the message that a page opens with, and then the page', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Parking digital')
  await customer.see('En otro momento')
  await page.goBack()
  await expect(page.getByRole('button', {name: 'En otro momento'})).toHaveCount(0)
  await customer.see('Autos vinculados')
  await page.goBack()
  await customer.see('¡Hola Ana!')
})

test('the app shows live how a car enters and leaves, and the stay is paid automatically', async ({
  customer,
  backend,
}) => {
  const drive = (mall?: string) => backend.local('parking', {phone: 56922222222, plate: 'GHJK77', mall})
  const enter = async () => {
    await customer.tap('Volver')
    await customer.tap('Parking digital')
  }
  await customer.signIn(people.bruno)
  await customer.tap('Parking digital')
  await customer.tap('En otro momento')
  await drive('Mall Marina')
  await enter()
  await customer.see('Tiempo: 0min')
  await backend.hurry(3600)
  await customer.tap(/^El rojo/)
  await customer.see('Estacionado en')
  await drive()
  await customer.tap('Volver')
  await customer.page.getByText(/^Tiempo/).waitFor({state: 'hidden'})
  await customer.page.getByRole('tab', {name: 'Últimos movimientos'}).click()
  await customer.see('$1.800')
})

test('a user who opens a push notification about another car returns to the first one', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.tap('Parking digital')
  await customer.tap('En otro momento')
  await customer.tap(/^La camioneta/)
  await customer.see('Patente RSTV18')
  await customer.followPush('parkingestacionamiento?patente=KLBC42')
  await customer.see('Patente KLBC42')
  await customer.tap('Volver')
  await customer.see('Autos vinculados')
  await customer.tap('Volver')
  await customer.see('Patente RSTV18')
})

test(
  'the open page of a car that was deleted in another tab says so',
  {tag: '@tabs'},
  async ({customer, backend, context}) => {
    const openCar = async (tab: Customer) => {
      await tab.tap(/^La camioneta/)
      await tab.see('Estacionamientos habilitados')
    }
    await customer.signIn(people.ana)
    await customer.tap('Parking digital')
    await customer.tap('En otro momento')
    await openCar(customer)

    const other = new Customer(await context.newPage(), backend)
    await other.open()
    await other.tap('Parking digital')
    await openCar(other)
    await other.tap('Opciones del auto')
    await other.tap('Eliminar auto')
    await backend.pauseClock()
    await other.page.getByRole('dialog').getByRole('button', {name: 'Eliminar auto'}).last().click()
    await other.see('Estamos eliminando el registro de tu auto')
    await backend.hurry(6)

    await customer.page.getByRole('switch', {name: 'Mall Plaza'}).click()
    await customer.see('Este auto ya no está registrado')
    await customer.tap('Ver mis autos')
    await customer.see('Autos vinculados')
  },
)
