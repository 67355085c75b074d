import {expect, people, test} from './journey'

test('a till’s sale is shown live, and paid only once after a refused card and a lost response', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await backend.pauseClock()
  await customer.scan('37001002')
  await expect.poll(() => backend.isIdle('37001002')).toBe(false)
  await backend.hurryAndPause(2)
  await customer.see('Tus productos (1 ud)')
  await backend.hurry(2)
  await customer.see('Detalle de compra')
  await customer.tap('Cambiar')
  await page.getByRole('radio', {name: /0000/}).click()
  await customer.tap(/^Pagar/)
  await customer.see('No fue posible realizar el pago')

  await customer.tap('Cambiar')
  await page.getByRole('radio', {name: /4417/}).last().click()
  await backend.fail({operation: 'telefono/personas/venta', kind: 'lose'})
  await customer.doubleTap('Reintentar pago', /^Continuar/)
  await customer.see('¡Aprobadísimo!')
  await customer.tap('Continuar')
  await customer.see('Comprobante de compra')
})

test('a user who puts the phone away right after the scan is never offered the sale of the next customer', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.bruno)
  for (const code of ['37001001', '16000101']) {
    await backend.pauseClock()
    await customer.scan(code)
    // In browsers the page's code is still loading.
    await customer.putAway(30)
    await backend.local('next-customer', {code})
    await backend.hurry(60)
    await customer.see(/otra vez\.$/)
    await expect(customer.page.getByRole('button', {name: /^Pagar \$/})).toBeHidden()
    await customer.tap(/^(Volver|Aceptar)$/)
    await customer.see('¿Qué quieres hacer hoy?')
  }
})
