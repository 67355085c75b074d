import {closedApp} from './attacks'
import {test} from './camera'
import {people, type Customer} from './journey'
import {passPin} from './payments/paymentJourney'
import {openWallet, pin, typePin} from './wallet'

const isPaid = '¡Tu pago de $7.000 fue realizado exitosamente!'

async function scanFor(customer: Customer, page: string) {
  await customer.tap('Escanear')
  await passPin(customer, page)
}

test('a QR charge is paid only once when the app is closed before the response', async ({camera, backend}) => {
  test.slow()
  const {code} = await backend.local<{code: string}>('qr-charge', {phone: 56933333333, pesos: 7000})
  const customer = await camera.watch(code, ['camera'])
  await customer.signIn(people.ana)
  await openWallet(customer)
  await closedApp(
    customer,
    {
      name: 'a QR charge',
      who: people.ana,
      order: 'gateway_transferenciasinternas_preautorizar',
      pesos: 7000,
      go: () => scanFor(customer, 'Autoriza el pago QR'),
      async confirm() {
        await customer.tap('Autorizar')
        await typePin(customer, pin)
      },
      unclear: /está tomando más tiempo/,
      look: () => scanFor(customer, isPaid),
      again: isPaid,
    },
    code,
  )
})
