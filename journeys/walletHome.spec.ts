import {expect, people, test} from './journey'
import {enterWallet, typePin} from './wallet'

const pin = '271828'
const phone = 56911111111

test('the wallet shows its balance, its movements, and the account data for transfers', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  await customer.see('$453.880')
  await customer.tap('Ocultar saldo')
  await expect(page.getByText('$453.880')).toHaveCount(0)

  await page.getByRole('link', {name: 'Ir a movimientos'}).click()
  await customer.tap(/Orvel Los Leones/)
  await customer.see('Monto pagado')
  await customer.tap('Volver al inicio')
  await page.getByRole('radio', {name: 'Retiros'}).click()
  await customer.see('Retiro a cuenta bancaria')
  await expect(page.getByText('Orvel Los Leones')).toHaveCount(0)

  // The user transfers money with their bank's app.
  const deposit = () => backend.local('wallet', {phone, deposit: 10_300})
  await deposit()
  await page.getByRole('radio', {name: 'Todo'}).click()
  await customer.putAway(5)
  await customer.see(/10\.300/)
  await customer.tap('Volver')
  await customer.tap('Mostrar saldo')
  await customer.see('$464.180')

  // Leaving a service that the wallet has opened returns to the wallet, with the money that has moved meanwhile.
  for (const [service, title] of [
    ['Pagar cuentas', 'Mis cuentas'],
    ['Transferir al extranjero', 'Destinatarios'],
  ] as const) {
    await customer.tap(service)
    await customer.see(title)
    await deposit()
    await customer.tap('Volver')
  }
  await customer.see('$484.780')

  await customer.tap('Abonar')
  await customer.tap(/Transferencia Bancaria/)
  await customer.tap(/Nº de cuenta/)
  await customer.see('Copiado')

  // A link into the wallet opens its page after the PIN, and after new terms are accepted.
  await backend.local('wallet', {phone, terms: 'blocking'})
  await customer.open('/historialorvelpay')
  await customer.see('Ingresa tu PIN de seguridad')
  await typePin(customer, pin)
  await customer.see('Nuevos términos y condiciones Orvel Pay')
  await page.getByRole('checkbox').click()
  await customer.tap('Aceptar')
  await customer.see('Historial de movimiento')
})

test('a wallet that cannot be reached returns the user to home; a blocked one is opened with the PIN', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  // After a restart the app knows no earlier balance that it could show without a connection.
  await customer.open()
  await backend.fail({operation: 'gateway_usuarios_consultar', kind: 'offline'})
  await customer.tap(/^Orvel Pay/)
  await typePin(customer, pin)
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await customer.tap('Entendido')
  await customer.see('¡Hola Ana!')

  // A gateway's "not found" says nothing about the wallet's session: the PIN still opens it.
  await backend.fail({operation: 'gateway_usuarios_consultar', kind: 'status', status: 404})
  await customer.tap(/^Orvel Pay/)
  await customer.see('Ha ocurrido un error al entrar a Orvel Pay')
  await customer.tap('Aceptar')
  await customer.see('¡Hola Ana!')

  await backend.local('wallet', {phone, state: 'BLOQUEADA'})
  await customer.tap(/^Orvel Pay/)
  await customer.tap('Reactivar cuenta')
  await typePin(customer, pin)
  await customer.see('$453.880')
})
