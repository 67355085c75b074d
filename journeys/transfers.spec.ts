import {Customer, expect, people, test} from './journey'
import {enterWallet, typePin} from './wallet'

const pin = '271828'
/** A contact of Ana with a wallet. */
const josefa = 56977771001

test('two friends are charged, and one pays; a third friend’s charge is paid with the PIN', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  await customer.tap('Cobrar y pagar')
  await customer.tap('Comenzar')
  await customer.tap(/^Cobrar$/)
  await customer.tap(/Cobrar a tus contactos/)
  await customer.tap('Sincronizar')
  await page.getByRole('checkbox', {name: /Carla Muñoz/}).click()
  await page.getByRole('checkbox', {name: /Josefa Lagos/}).click()
  await customer.tap('Continuar')
  await customer.fill('Monto', '10001')
  await customer.see('Enviarás 2 cobros de $5.000')
  await customer.fill('Mensaje (opcional)', 'Asado del domingo')
  await customer.tap('Cobrar')
  await customer.see(/Hiciste un cobro por/)
  await backend.local('charge-payment', {phone: josefa})
  await customer.tap('Ver movimientos')
  await customer.see('Pagaron tu cobro $5.000')

  await customer.tap(/^Carla Muñoz.*6\.500/)
  await customer.see('Pizza del viernes')
  await customer.tap('Pagar')
  await customer.see('Autoriza el pago de $6.500')
  await typePin(customer, pin)
  await customer.see('Monto pagado')
  await customer.tap('Volver al inicio')
  await customer.see('$452.380')
})

test('a transfer is made only once after a lost response, however often the user tries', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  await customer.tap('Transferir')
  await customer.tap(/Transfiere a otras cuentas/)
  await customer.tap('Continuar')
  await customer.tap('Sincronizar')
  await customer.see('Multicuenta')
  // Leaving the search field must not move the list under this tap.
  await customer.page.getByLabel('Busca en tus contactos').click()
  await customer.tap(/^Carla Muñoz/)
  await customer.tap(/Banco Andino/)
  await customer.fill('Monto', '20000')
  await customer.tap('Transferir')
  await backend.fail({operation: 'gateway_egresoscca_crear', kind: 'lose'})
  await customer.tap('Autorizar')
  await typePin(customer, pin)
  await customer.see('Transferencia realizada')
  await customer.tap('Volver al inicio')
  await customer.see('$433.880')
  await expect(customer.page.getByText('$453.880')).toHaveCount(0)
})

test(
  'the receipt of a withdrawal appears, and not the PIN page, although another tab was opened meanwhile',
  {tag: '@tabs'},
  async ({customer, backend, context}) => {
    await customer.signIn(people.ana)
    await enterWallet(customer, pin)
    await customer.tap('Retirar')
    await customer.tap(/^Retira a tu cuenta bancaria/)
    await customer.tap(/^Mi cuenta sueldo/)
    await customer.fill('Monto', '8000')
    await customer.tap('Retirar')
    await backend.pauseClock()
    await customer.tap('Autorizar')
    await typePin(customer, pin)
    await customer.see('Estamos procesando tu operación')
    const other = new Customer(await context.newPage(), backend)
    await other.open()
    await other.see('¿Qué quieres hacer hoy?')
    await backend.hurry(5)
    await customer.see('Retiro realizado')
    await expect(customer.page.getByText('Ingresa tu PIN de seguridad')).toHaveCount(0)
  },
)
