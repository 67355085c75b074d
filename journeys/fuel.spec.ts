import {expect, people, test, type Customer} from './journey'
import {choose} from './payments/paymentJourney'
import {openWallet, typePin} from './wallet'

/** Leads from the first page of a self-service pump to the checkout. */
async function orderPetrol(customer: Customer, amount: string) {
  await customer.tap('Entendido')
  await choose(customer, amount)
  await choose(customer, /^95/)
  await customer.tap('Continuar')
}

test('a refuelling is shown live although the connection breaks, and paid only once after a lost response', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)
  await backend.pauseClock()
  await customer.scan('16000102')
  await customer.see('Carga de combustible')
  await customer.see(/litros - Gas 95/)
  await backend.hurryAndPause(8)
  // The pump has closed the connection at 4.35 litres, and the app has opened a new one before the refuelling ends.
  await customer.see(/^(8|1\d),\d\d$/)
  await backend.hurry(10)

  await customer.see('Detalle de compra')
  await choose(customer, /Orvel Pay/)
  await choose(customer, '$1.000')
  await backend.fail({operation: 'telefono/personas/venta', kind: 'lose'})
  await customer.tap(/^Pagar \$20/)
  await customer.tap('Continuar sin cupón')
  await typePin(customer, '271828')
  await customer.see('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.tap('Omitir')
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
  await customer.see('Orvel Av. Providencia 1234')
})

test('back closes a promotion that was opened during a refuelling, which is still followed and paid', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await backend.pauseClock()
  await customer.scan('16000101')
  await customer.see('Promos recomendadas para ti')
  await customer.page.getByRole('button', {name: 'Desayuno Tindra'}).last().click()
  await customer.see(/^Promoción válida/)
  await customer.page.goBack()
  await customer.see('Promos recomendadas para ti')
  await backend.hurry(60)
  await customer.see('Detalle de compra')
})

test('a customer who pays in cash is never offered the sale of the next one, neither at a pump nor at a till', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  for (const [code, progress, end] of [
    ['16000101', /^[3-9],\d\d$/, /^Esta carga ya terminó/],
    ['37001001', /^Tus productos \([23] uds\)/, /^Esta venta ya terminó/],
  ] as const) {
    await backend.pauseClock()
    await customer.scan(code)
    await expect.poll(() => backend.isIdle(code)).toBe(false)
    await backend.hurryAndPause(5)
    await customer.see(progress)
    await backend.local('next-customer', {code})
    await backend.hurry(30)
    await customer.see(end)
    await expect(customer.page.getByRole('button', {name: /^Pagar/})).toBeHidden()
    await customer.tap('Volver')
    await customer.see('¿Qué quieres hacer hoy?')
  }
})

test(
  'a pump or till that the browser’s forward button opens again asks to be scanned: the next customer may be there',
  {tag: '@keys'},
  async ({customer, backend}) => {
    const {page} = customer
    await customer.signIn(people.ana)
    for (const [code, progress] of [
      ['16000101', /litros - Gas 95/],
      ['37001001', /^Tus productos \(\d/],
    ] as const) {
      await customer.scan(code)
      await customer.see(progress)
      await page.goBack()
      await customer.see('¿Qué quieres hacer hoy?')
      await backend.local('next-customer', {code})
      await page.goForward()
      await customer.see(/^Saliste de esta .* otra vez\.$/)
      await page.goBack()
    }
  },
)

test(
  'the browser’s forward button leads neither to a payment that was never sent, nor back to the checkout of a paid sale',
  {tag: '@keys'},
  async ({customer, backend}) => {
    const {page} = customer
    await customer.signIn(people.bruno)
    for (const code of ['37001002', '16000101']) {
      await customer.scan(code)
      await backend.hurry(60)
      await page.getByRole('button', {name: /^Pagar \$/, disabled: false}).waitFor()
      await backend.fail({operation: '*', kind: 'offline', times: 100})
      await customer.tap(/^Pagar \$/)
      await customer.see('Tuvimos un problema')
      await backend.mend()
      await customer.tap('Entendido')
      await customer.see('Detalle de compra')
      await page.goForward()
      await customer.tap('Volver')
      await customer.see('¿Qué quieres hacer hoy?')
    }

    await customer.scan('16000105')
    await orderPetrol(customer, '$20.000')
    await customer.tap('Pagar $20.000')
    await customer.see('Sigue las instrucciones en el surtidor')
    await customer.tap('Entendido')
    await customer.see('¿Qué quieres hacer hoy?')
    await page.goForward()
    await customer.tap('Historial')
    await customer.see('Historial de transacciones')
  },
)

test('at a self-service pump another card pays after a refused one, and fuel that was not taken is refunded', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('16000105')
  await orderPetrol(customer, '$20.000')
  await customer.tap('Cambiar')
  await choose(customer, /0000/)
  await customer.tap('Pagar $20.000')
  await customer.see('No fue posible realizar el pago')
  await customer.page.getByRole('button', {name: 'Cambiar'}).last().click()
  await choose(customer, /4417/)
  await customer.tap('Reintentar pago')
  await customer.see('Sigue las instrucciones en el surtidor')
  await backend.pauseClock()
  // After a restart, scanning the pump again opens the paid refuelling, not a new checkout.
  await customer.page.reload()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.scan('16000105')
  await customer.see('Sigue las instrucciones en el surtidor')
  await customer.page.getByRole('button', {name: 'Entendido'}).last().click()
  await customer.see('¿Qué quieres hacer hoy?')

  await backend.hurry(60)
  await customer.page.getByText('Tu carga terminó').click()
  await customer.see('Reversa automática')
  await customer.see('$4.000')
})

test('leaving an island or self-service sale that was opened over a refuelling returns to it, which can still be paid', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await customer.scan('16000102')
  await customer.see(/litros - Gas 95/)
  await backend.hurry(20)
  await customer.tap('Agregar otro producto')
  await customer.tap('Escanear QR')
  await customer.typeScannedCode('40000002')
  await customer.see('Pagar $11.990')
  await customer.tap('Volver')
  await customer.see('Pagar $19.053')

  await customer.tap('Agregar otro producto')
  await customer.typeScannedCode('16000105')
  await orderPetrol(customer, '$10.000')
  await customer.see('Pagar $10.000')
  await customer.tap('Volver')
  await customer.see('Pagar $19.053')
  await customer.tap('Volver')
  await customer.see('¡Hola Ana!')
})

async function scanFromPush(customer: Customer, code: string) {
  await customer.followPush('escanear')
  await customer.typeScannedCode(code)
}

const goBack = ({page}: Customer) => page.getByRole('button', {name: 'Volver'}).last().click()

test('a purchase at another pump, begun from a push notification, leaves the one below as it was', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('16000106')
  await choose(customer, '$20.000')
  await choose(customer, /^95/)

  await scanFromPush(customer, '16000205')
  await customer.tap('Entendido')
  await customer.see(/pagaste, te devolveremos la diferencia/)
  await choose(customer, '$10.000')
  await choose(customer, /^93/)
  await customer.page.getByRole('button', {name: 'Continuar'}).last().click()
  await customer.see('Pagar $10.000')
  await goBack(customer)
  await customer.see(/pagaste, te devolveremos la diferencia/)
  await goBack(customer)

  await customer.tap('Continuar')
  await customer.tap('Pagar $20.000')
  await customer.see('Sigue las instrucciones en el surtidor')
  expect(await Promise.all(['16000106', '16000205'].map(backend.isIdle))).toEqual([false, true])

  // The page of a refuelling that has ended leads to its receipt.
  await backend.hurry(60)
  await customer.page.getByRole('heading', {name: 'Tu carga terminó'}).waitFor()
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
})

test('a purchase at another till, begun from a push notification, leaves the one below as it was', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('37001002')
  await backend.hurry(5)
  await customer.see('Pagar $1.690')
  await scanFromPush(customer, '37001001')
  await backend.hurry(10)
  await customer.see('Pagar $7.260')
  await goBack(customer)
  await customer.see('Pagar $1.690')
})

test('an island sale is paid with another card after a refused one; a sale that another user has paid needs a new code', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  await customer.scan('40000003')
  await customer.tap('Cambiar')
  await choose(customer, /0000/)
  await customer.tap('Pagar $25.300')
  await customer.see(/^Tu banco rechazó el pago/)
  await customer.tap('Reintentar pago')

  const data = {status_code: '500', user_message: 'Esta venta ya fue pagada.'}
  await backend.fail({
    operation: 'motorpagoorvelapp_iniciapago_post',
    kind: 'refuse',
    answer: {statusCode: '200', data},
  })
  await customer.tap('Pagar $25.300')
  await customer.see(/Esta venta ya fue pagada\.\s+Solicita un nuevo QR al atendedor/)
  await expect(customer.page.getByRole('button', {name: 'Reintentar pago'})).toBeHidden()
  await customer.tap('Entendido')
  await customer.see('¡Hola Bruno!')
})
