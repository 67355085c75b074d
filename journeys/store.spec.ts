import {expect, people, test, type Customer} from './journey'
import {shopPayments} from './payments/shops'

test.use({permissions: ['geolocation'], geolocation: {latitude: -33.4292, longitude: -70.6201}})

const storeOrder = shopPayments.find(({order}) => order === 'PEDIDO_CREAR')!

async function goToCheckout(customer: Customer) {
  await customer.tap(/^Carro de compras/)
  await continueFromCart(customer)
}

/** Closes the offer of further products, which is shown once if it has loaded in time. */
async function continueFromCart({page}: Customer) {
  await page.getByRole('button', {name: 'Continuar', exact: true}).last().click()
  const refuse = page.getByRole('button', {name: 'No, gracias'})
  const summary = page.getByText('Detalle de compra')
  await refuse.or(summary).first().waitFor()
  if (await refuse.isVisible()) await refuse.click()
  await summary.waitFor()
}

test('an order is paid only once after a lost response, and the user follows the kitchen’s progress', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.fail({operation: 'TELEFONO_VALIDATIENDA_POST', kind: 'status', status: 500, times: 99})
  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await customer.see('Para retirar en')
  await customer.tap('¿Qué quieres hoy?')
  await customer.fill('¿Qué quieres hoy?', 'TRUFÁDA')
  await customer.tap(/^Hamburguesa trufada, /)
  await page.getByRole('checkbox', {name: 'Palta'}).click()
  // The chosen option closes the list, and the focus returns to the button that had opened it.
  await expect(page.getByRole('button', {name: /^Agrega ingredientes/})).toBeFocused()
  await customer.tap('Agregar $5.590')
  await goToCheckout(customer)
  await page.getByRole('radio', {name: 'Llevar'}).click()
  // The coupons could not be loaded. The app offers another attempt, so that the user does not pay the full price.
  await customer.see('No pudimos cargar tus cupones')
  await backend.mend()
  await customer.tap('Reintentar')
  await page.getByRole('radio', {name: /Café de regalo/}).waitFor()

  await backend.fail({operation: 'PEDIDO_CREAR', kind: 'lose'})
  await customer.tap('Pagar $5.590')
  // The app reminds the user of a coupon for this product.
  const reminder = page.getByRole('button', {name: 'Continuar sin cupón'})
  const approval = page.getByText('¡Aprobadísimo!')
  await reminder.or(approval).first().waitFor()
  if (await reminder.isVisible()) await reminder.click()
  await approval.waitFor()
  await backend.hurryAndPause(20)
  await customer.tap('Continuar')
  await customer.see('Pedido para llevar')
  await customer.see('Estamos preparando tu pedido.')

  await customer.tap('Volver al inicio')
  await customer.see('Para retirar en')
  await expect(page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()
  await customer.tap('Volver')
  // The message on home follows the kitchen, too.
  await backend.hurryAndPause(30)
  await customer.see('¡Tu pedido está listo! Retíralo en el mesón.')
  await customer.tap('Historial')
  await customer.see('$5.590')
  await expect(page.getByText('$5.590')).toHaveCount(1)
})

test('a refused card leaves the cart unchanged, and another one pays it', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.scan('50170015')
  await customer.tap('Comenzar')
  await customer.see('Para retirar en')
  await customer.tap('Escanear productos')
  await customer.tap('Ingresa el código manualmente')
  await page.getByRole('textbox').last().fill('7801620001018')
  await page.getByRole('button', {name: 'Continuar'}).last().click()
  await customer.tap('Agregar $1.100')
  await goToCheckout(customer)

  const payWith = async (digits: RegExp) => {
    await customer.tap('Cambiar')
    await page.getByRole('radio', {name: digits}).last().click()
    await expect(page.getByRole('radio', {name: digits})).toHaveCount(1)
    await customer.tap('Pagar $1.100')
  }
  await payWith(/0000/)
  await customer.hear('Tu banco rechazó el pago. Intenta con otro medio de pago.')
  await customer.tap('Reintentar')
  await customer.see('Agua sin gas 500 cc')
  await continueFromCart(customer)
  await payWith(/5120/)
  await customer.see('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.see('Gracias por tu compra')
})

test('an open checkout offers a coupon whose code was just typed, and a paid cart does not come back', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await storeOrder.go(customer, '')
  await customer.see('No tienes cupones disponibles')
  await customer.followPush('codigo_promocional')
  await page.getByRole('textbox').last().fill('BRIO2026')
  await customer.tap('Confirmar')
  await customer.see('¡Tu cupón está listo!')
  await page.goBack()
  await page.getByRole('radio', {name: /Café de regalo/}).waitFor()

  // The app is closed before it receives the result, and the user first sees the purchase in the history.
  await backend.fail({operation: 'PEDIDO_CONSULTAR', kind: 'status', status: 500, times: 99})
  await customer.tap('Pagar $1.100')
  await customer.see('Conectando...')
  await customer.beginPage()
  await customer.see('¿Qué quieres hacer hoy?')
  await backend.mend()
  await backend.hurry(5)
  await customer.tap('Historial')
  await customer.see('$1.100')
  await page.goBack()
  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await customer.see('Para retirar en')
  await expect(page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()
})

test('when a store takes no orders, the user soon reads that the payment is unclear, and can leave', async ({
  customer,
  backend,
}) => {
  test.skip(!!process.env.PHONES, 'Needs a clock that can be moved forward')
  const {page} = customer
  await page.clock.install()
  await customer.signIn(people.bruno)
  await storeOrder.go(customer, '')
  await backend.fail({operation: 'PEDIDO_CREAR', kind: 'status', status: 500, times: 99})
  await customer.tap(/^Pagar/)
  await customer.see('Conectando...')
  await page.clock.runFor(35_000)
  await customer.see('Tu pago sigue en proceso')
  // The back end does not know the order.
  await page.clock.runFor(60_000)
  await customer.tap('Consultar de nuevo')
  await customer.see('No se hizo ningún pago')
  await customer.tap('Entendido')
  await backend.mend()
  await customer.tap(/^Pagar/)
  await customer.see('¡Aprobadísimo!')
})

test('a sold-out product is marked in the cart, and the user buys the rest', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await customer.see('Para retirar en')
  await customer.tap('Agregar Medialuna')
  // The pressed button is gone. The focus stays at the product, whose units can be changed there now.
  await expect(page.getByRole('button', {name: 'Medialuna, $990'})).toBeFocused()
  await customer.tap('¿Qué quieres hoy?')
  await customer.fill('¿Qué quieres hoy?', 'mariscos')
  await customer.tap(/^Empanada de mariscos, /)
  await customer.tap('Agregar $2.490')
  await goToCheckout(customer)
  await customer.tap('Pagar $3.480')
  await customer.see('Se agotó: Empanada de mariscos. Quítalo de tu carro para continuar.')
  // The store can't be loaded again. The user still leaves this page.
  await backend.fail({operation: 'CATALOGO_GET', kind: 'refuse'})
  await customer.tap('Ir al inicio')
  await customer.tap('Entendido')
  await goToCheckout(customer)
  await customer.tap('Pagar $3.480')
  await customer.tap('Reintentar')
  await customer.tap('Eliminar Empanada de mariscos')
  await continueFromCart(customer)
  await page.getByRole('button', {name: 'Pagar $990'}).last().click()
  await customer.see('¡Aprobadísimo!')
})

test('a coupon opens the nearest store, and its product gets cheaper', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap(/^Cupones Brio/)
  await customer.tap(/Café de regalo/)
  await customer.tap('Ir a canjear')
  await customer.see('Elige un producto')
  await expect(page.getByRole('button', {name: 'Continuar al carro'})).toBeDisabled()
  await page.getByRole('radio', {name: /Capuchino/}).click()
  await page.getByRole('radio', {name: /Mediano/}).click()
  await page.getByRole('radio', {name: /Entera/}).click()
  await customer.tap(/^Agregar \$/)
  await customer.tap('Continuar al carro')
  await customer.see('¡Cupón agregado a tu carrito!')
  await continueFromCart(customer)
  await customer.see('-$1.990')
  await customer.tap('Pagar $300')
  await customer.see('¡Aprobadísimo!')
})

test('leaving a store that was opened over another one needs a confirmation, and returns to the first cart', async ({
  customer,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await customer.see('Para retirar en')
  await customer.tap(/^Carro de compras/)
  await customer.see('Agrega productos a tu carro')
  await customer.followPush('launcher_tindra?id_tienda=50170432')
  await customer.tap('Comenzar')
  await page.getByRole('button', {name: 'Agregar Medialuna'}).last().click()
  const question = page.getByText(/Tu carrito te esperará/)
  for (const answer of ['Cerrar', 'Cerrar', 'Cerrar', 'Entendido']) {
    await page.goBack()
    await question.waitFor()
    await page.getByRole('button', {name: answer}).last().click()
    await expect(question).toHaveCount(0)
  }
  await customer.see('Agrega productos a tu carro')
  await page.goBack()
  await customer.see('Tindra Providencia')
})

test(
  'a user who adds the missing card at the entrance continues into the store',
  {tag: '@frames'},
  async ({customer}) => {
    const {page} = customer
    await customer.signIn(people.diego)
    await customer.tap('Compra aquí')
    await customer.see('¡No tienes tarjetas!')
    await customer.tap('Agregar tarjeta')
    await page.getByRole('button', {name: 'Agregar tarjeta'}).last().click()
    await customer.tap('Tarjeta débito, crédito y prepago')
    const bank = page.frameLocator('iframe')
    await bank.getByLabel('Número de tarjeta').fill('5100 1234 1234 1234')
    await bank.getByRole('button', {name: 'Inscribir tarjeta'}).click()
    await customer.see('Mastercard')
    await customer.tap('Volver')
    await customer.see(/Adelanta|adelanta/)
    await expect(page.getByText('¡No tienes tarjetas!')).toHaveCount(0)
  },
)
