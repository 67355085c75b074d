import {expect, people, test, type Customer} from './journey'
import {enterWallet, typePin} from './wallet'

const pin = '271828'

type Road = {
  name: string
  /** What moves the money, and what tells how that ended. */
  operations: [start: string, state: string]
  pesos: number
  /** From the wallet's home to the PIN. */
  walk: (customer: Customer) => Promise<unknown>
}

const toBank: Road['operations'] = ['gateway_egresoscca_crear', 'gateway_egresoscca_consultar']

const roads: Road[] = [
  {
    name: 'a withdrawal',
    operations: toBank,
    pesos: -8000,
    async walk(customer) {
      await customer.tap('Retirar')
      await customer.tap(/^Retira a tu cuenta bancaria/)
      await customer.tap(/^Mi cuenta sueldo/)
      await customer.fill('Monto', '8000')
      await customer.tap('Retirar')
      await customer.tap('Autorizar')
    },
  },
  {
    name: 'a top-up',
    operations: ['gateway_ingresosmotorpagodravi_crear', 'gateway_ingresosmotorpagodravi_consultar'],
    pesos: 5000,
    async walk(customer) {
      await customer.tap('Abonar')
      await customer.tap(/^Abona con tus tarjetas/)
      await customer.page.getByRole('radio', {name: '$5.000'}).click()
      await customer.tap('Confirmar')
    },
  },
  {
    name: 'a payment to a contact',
    operations: ['gateway_transferenciasinternas_preautorizar', 'gateway_transferenciasinternas_consultar'],
    pesos: -3000,
    async walk(customer) {
      await customer.tap('Cobrar y pagar')
      await customer.tap(/^Pagar$/)
      await customer.page.getByRole('textbox').first().fill('Josefa')
      await customer.tap(/Josefa Lagos/)
      await customer.fill('Monto', '3000')
      await customer.tap('Pagar')
      await customer.tap('Autorizar')
    },
  },
]

const withDots = (pesos: number) => `$${pesos.toLocaleString('es-CL')}`

test('what nobody has heard of is paid once, though the app is closed and the same begun again', async ({
  customer,
  backend,
}) => {
  test.slow()
  await customer.signIn(people.ana)
  await enterWallet(customer, pin)
  // Contacts are asked for once, and the first page of payments between people is read once.
  await customer.tap('Transferir')
  await customer.tap(/Transfiere a otras cuentas/)
  await customer.tap('Continuar')
  await customer.tap('Sincronizar')
  await customer.see('Multicuenta')
  const reopen = async () => {
    await customer.open()
    await customer.see('¿Qué quieres hacer hoy?')
    await customer.tap(/^Orvel Pay/)
    await customer.see(/PIN de seguridad/)
    await typePin(customer, pin)
    await customer.see('Ir a movimientos')
  }
  await reopen()
  await customer.tap('Cobrar y pagar')
  await customer.tap('Comenzar')

  let balance = 453_880
  for (const {name, operations, pesos, walk} of roads) {
    await test.step(name, async () => {
      const [start, state] = operations
      await reopen()
      await backend.fail({operation: start, kind: 'lose'})
      await backend.fail({operation: state, kind: 'offline', times: 100})
      await walk(customer)
      await typePin(customer, pin)
      await customer.see(/está tomando más tiempo/)
      await backend.mend()
      balance += pesos

      await reopen()
      await customer.see(withDots(balance))
      await walk(customer)
      await typePin(customer, pin)
      await customer.see('Tu operación ya se realizó')
      await customer.tap('Aceptar')
      await customer.see(withDots(balance))
      await expect(customer.page.getByText(withDots(balance + pesos))).toHaveCount(0)
    })
  }
})
