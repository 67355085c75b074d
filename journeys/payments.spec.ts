import {expect, people, test} from './journey'
import {openWallet, typePin} from './wallet'

test('a sale is paid only once with a coupon after a lost response', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.pauseClock()
  await customer.scan('q1000001')
  await customer.see('Detalle de compra')
  await customer.tap('Pagar $17.750')

  // The app reminds the user of a coupon before they pay without one.
  await customer.see('¿Ya revisaste tus cupones?')
  await page
    .getByRole('radio', {name: /\$2\.000 en Falbo Burger/})
    .last()
    .click()
  await backend.fail({operation: 'telefono/personas/motorqrinicio', kind: 'lose'})
  await customer.tap('Usar cupón')
  await customer.see('Procesando el pago...')
  await backend.hurry(3)
  await customer.hear('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
  await customer.see('-$2.000')
  await expect(page.getByText('$15.750').last()).toBeVisible()

  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.scan('q1000001')
  await customer.see('Esta venta ya fue pagada.')
})

test(
  'a user without a card adds one on the bank’s page and pays; a refused card is reported',
  {tag: '@frames'},
  async ({customer, backend}) => {
    const {page} = customer
    const bank = page.frameLocator('iframe')
    await customer.signIn(people.diego)
    const {link} = await backend.local<{link: string}>('qr-sale', {})
    const {pathname, search} = new URL(new URL(link).searchParams.get('link')!)
    await customer.open(pathname + search)
    await customer.see('No tienes tarjetas')
    await customer.tap('Agregar tarjeta')
    await customer.tap('Agregar tarjeta')
    await customer.tap('Tarjeta débito, crédito y prepago')
    await bank.getByRole('button', {name: 'Simular un rechazo'}).click()
    await customer.see('Ouch! algo no funcionó')
    await customer.tap('Entendido')

    await customer.tap('Agregar tarjeta')
    await customer.tap('Tarjeta débito, crédito y prepago')
    await bank.getByLabel('Número de tarjeta').fill('5100 0000 0000 0000')
    await bank.getByRole('button', {name: 'Inscribir tarjeta'}).click()
    await customer.see('Mastercard')
    await customer.tap('Volver')
    await customer.tap('Pagar $17.750')
    await backend.hurry(3)
    await customer.see('No se ha podido realizar')
    await customer.see('Tu banco rechazó el pago.')
  },
)

test('the wallet pays at a partner’s till, and approves an online purchase only with the PIN', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  const pin = '271828'
  await customer.signIn(people.ana)
  await openWallet(customer, pin)
  await customer.scan('q1000003')
  await page.getByRole('radio', {name: 'Pagar con Orvel Pay'}).click()
  await backend.pauseClock()
  await customer.tap('Pagar $17.750')
  await customer.tap('Continuar sin cupón')
  await typePin(customer, pin)
  await customer.see('Procesando el pago...')
  await backend.hurry(3)
  await customer.see('¡Aprobadísimo!')

  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.scan('600000001')
  await customer.see('Ingresa tu PIN de seguridad')
  await typePin(customer, pin)
  await customer.see('Autorización de pago pendiente')
  await customer.see('Librería Antártica')
  await customer.tap('Autorizar')
  await customer.see('Ingresa tu PIN de seguridad')
  await typePin(customer, pin)
  await customer.see('Vuelve al comercio para confirmar el pago')
})

test('after a lost response the refusal of the previous card is not shown as that of the new one', async ({
  customer,
  backend,
}) => {
  const pay = async (card: string) => {
    await customer.scan('q1000001')
    await customer.see('Detalle de compra')
    await customer.tap('Cambiar')
    await customer.see('Tus métodos de pago')
    await customer.page.getByRole('radio', {name: card}).last().click()
    await backend.pauseClock()
    await customer.tap('Pagar $17.750')
  }
  await customer.signIn(people.bruno)
  await pay('Mastercard')
  await customer.see('Procesando el pago...')
  await backend.hurry(3)
  await customer.see('Tu banco rechazó el pago.')

  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await backend.fail({operation: 'telefono/personas/motorqrinicio', kind: 'late', seconds: 2})
  await pay('Visa')
  await customer.see('Procesando el pago...')
  await backend.hurry(5)
  await customer.see('¡Aprobadísimo!')
})

test('a payment whose connection is gone for ten seconds is made as soon as it is back', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('q1000001')
  await customer.see('Detalle de compra')
  for (const operation of ['telefono/personas/motorqrinicio', 'telefono/personas/motorqrconsulta']) {
    await backend.fail({operation, kind: 'offline', times: 999})
  }
  await customer.tap('Pagar $17.750')
  await customer.page.waitForTimeout(10_000)
  await customer.see('Procesando el pago...')
  await backend.mend()
  await customer.see('¡Aprobadísimo!')
})

test('a user on another page during a payment stays there, and a toast shows the result and leads to it', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.pauseClock()
  await customer.scan('q1000001')
  await customer.tap('Pagar $17.750')
  await customer.tap('Continuar sin cupón')
  await customer.see('Procesando el pago...')
  await customer.followPush('codigo_promocional')
  await page.getByRole('textbox').last().fill('ABC')
  await backend.hurry(5)
  await customer.hear('Tu operación se realizó ($17.750')
  await expect(page.getByRole('textbox').last()).toHaveValue('ABC')
  await customer.tap(/Ver$/)
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
  await customer.tap('Volver al inicio')

  // Returning home closes the page of the payment.
  await backend.pauseClock()
  await customer.scan('q1000002')
  await customer.tap('Pagar $16.250')
  await customer.see('Procesando el pago...')
  await customer.followPush('home')
  await customer.see('¿Qué quieres hacer hoy?')
  await backend.hurry(5)
  await customer.see(/Tu operación se realizó \(\$16\.250/)
})
