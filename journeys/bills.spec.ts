import {expect, people, test, type Customer} from './journey'
import {openFirstWallet, openWallet, typePin} from './wallet'

const tab = ({page}: Customer, name: string) => page.getByRole('tab', {name})

test('bills are paid together with the wallet, only once after a lost response, and the rest can be paid later', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 4 cuentas')
  await customer.tap('Cambia tu monto a pagar')
  await page.getByRole('radio', {name: 'Deuda vencida'}).click()
  await customer.tap('Ir a pagar')
  await page.getByRole('radio', {name: 'Orvel Pay'}).click()
  await customer.see('Descuento Orvel Pay')
  await backend.fail({operation: 'motorpagocuentas_inicio_post', kind: 'lose'})
  await customer.tap(/^Pagar \$/)
  await typePin(customer, '271828')
  await customer.see(/fue realizado exitosamente/)
  await customer.tap(/Aguas Andinas/)
  await customer.see('Detalle de movimiento')
  await customer.tap('Entendido')
  await customer.tap('Ir a Pago de cuentas')

  // One account was paid only in part, and its rest is still owed.
  await customer.see('Pagarás 1 cuenta')
  await customer.tap('Ir a pagar')
  await customer.see('Ya pagaste recientemente una o más cuentas')
  await page.getByRole('checkbox', {name: 'Aguas Andinas'}).click()
  await customer.tap('Ir a pagar')
  await customer.see('Detalle de pago')
  await customer.tap('Volver')
  await tab(customer, 'Últimos movimientos').click()
  await expect(page.getByRole('button', {name: /Red Nativa.*Pagado el/})).not.toHaveCount(0)
})

test('each bill shows its own result: refused ones are still owed, and those that a slow company confirms are not paid again', async ({
  customer,
}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 3 cuentas')
  await customer.tap('Ir a pagar')
  await customer.tap(/^Pagar \$/)
  await customer.see('Algunas de tus cuentas no pudieron ser pagadas')
  for (const sign of ['No pagadas', 'En proceso', 'Pagadas']) await page.getByText(sign, {exact: true}).last().waitFor()
  await customer.tap(/Seguros El Roble/)
  await customer.see('Seguros El Roble no está recibiendo pagos. No te cobramos.')
  await customer.tap('Entendido')
  // The history also shows the payment that was still open.
  await customer.tap('Volver a Pago de cuentas')
  await page.getByRole('button', {name: /Fibra Austral/}).waitFor()
  await expect(page.getByText('Anulado')).toHaveCount(1)
  await tab(customer, 'Mis cuentas').click()
  await customer.see('Pagarás 1 cuenta')
})

test('a bill whose payment is unclear is not shown as owed, also after a restart', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 4 cuentas')
  await customer.tap('Cambia tu monto a pagar')
  await page.getByRole('radio', {name: 'Deuda vencida'}).click()
  await customer.tap('Ir a pagar')
  await backend.fail({operation: 'motorpagocuentas_inicio_post', kind: 'lose'})
  await backend.fail({operation: 'motorpagocuentas_transaccion_get', kind: 'offline', times: 99})
  await backend.fail({operation: 'motorpagocuentas_transaccionesusuario_get', kind: 'offline', times: 99})
  await customer.tap(/^Pagar \$/)
  await customer.see('Tu pago sigue en proceso')

  await customer.open()
  await customer.tap('Pagar cuentas')
  await customer.see('Cuentas con un pago en proceso')
  await expect(page.getByRole('checkbox')).toHaveCount(0)
  await tab(customer, 'Últimos movimientos').click()
  await customer.see('Tenemos problemas para mostrar tus movimientos')

  // The overdue part is paid: only the rest is owed.
  await backend.mend()
  await customer.open()
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 1 cuenta')
  await customer.see('$19.690')
})

test('a new user finds a company by its name, and adds a first card', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.diego)
  await customer.open('/busquedacategoria')
  await customer.tap('Busca una empresa')
  await customer.fill('Busca una empresa', 'ENERGIA rio')
  await customer.tap('Energía Río Claro')
  await customer.fill('Número de cliente', '123')
  await customer.tap('Continuar')
  await customer.hear('El identificador debe tener mínimo 6 dígitos')
  await customer.fill('Número de cliente', '1234000')
  await customer.tap('Continuar')
  await customer.see('No encontramos tu cuenta')
  await page.getByRole('button', {name: 'Volver'}).last().click()
  await customer.fill('Número de cliente', '1234567')
  await customer.tap('Continuar')
  await customer.see('Cuenta guardada')
  await customer.tap('Ir a pagar')
  await customer.see('Agrega tu método de pago favorito')
})

test('a double tap on "Ir a pagar" opens the checkout and pays nothing', async ({customer, backend}) => {
  await customer.signIn(people.bruno)
  await customer.tap('Pagar cuentas')
  await customer.see('Pagarás 3 cuentas')
  const ledger = await backend.local('ledger')
  for (const by of ['touch', 'mouse'] as const) {
    await customer.doubleTap('Ir a pagar', /^Pagar \$/, {by})
    await customer.page.waitForTimeout(500)
    await customer.see('Detalle de pago')
    expect(await backend.local('ledger')).toEqual(ledger)
    await customer.tap('Volver')
  }
  await customer.tap('Ir a pagar')
  await customer.tap(/^Pagar \$/)
  await customer.see('Algunas de tus cuentas no pudieron ser pagadas')
})

test('a user who opens a wallet from the checkout returns there and pays with it', async ({customer}) => {
  await customer.signIn(people.bruno)
  await customer.tap('Pagar cuentas')
  await customer.tap('Ir a pagar')
  await customer.tap(/Tarifa de servicio \$0/)
  await customer.tap('Activar')
  await openFirstWallet(customer)
  await customer.see('Tu cuenta Orvel Pay está lista')
  await customer.see('Detalle de pago')
  await expect(customer.page.getByRole('radio', {name: 'Orvel Pay'})).toBeChecked()
  // Payments with the wallet have no fee.
  await customer.page.getByRole('button', {name: 'Pagar $74.430'}).waitFor()
})
