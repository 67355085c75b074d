import {attacks} from './attacks'
import {people, test} from './journey'
import {servicePayments} from './payments/services'
import {shopPayments} from './payments/shops'
import {walletPayments} from './payments/wallet'
import {openWallet} from './wallet'

for (const payment of [...shopPayments, ...walletPayments, ...servicePayments]) {
  test(`${payment.name}: money moves only once, despite lost responses, restarts and changes`, async ({
    customer,
    backend,
  }) => {
    test.slow()
    if (!process.env.PHONES) await customer.page.clock.install()
    await customer.signIn(payment.who)
    if (payment.who === people.ana) await openWallet(customer)
    // Home shows how a payment at a pump or a till ended.
    const understood = customer.page.getByRole('button', {name: 'Entendido', exact: true}).last()
    await customer.page.addLocatorHandler(
      customer.page.getByText('Tu pago se realizó'),
      () => understood.click({timeout: 5000}).catch(() => {}),
      {noWaitAfter: true},
    )
    for (const [name, attack] of Object.entries(attacks)) {
      await test.step(name, async () => {
        await backend.local('reset', {keepSessions: true})
        await customer.forgetPayments()
        await customer.open()
        await customer.see('¿Qué quieres hacer hoy?')
        await attack(customer, payment, (await payment.offer?.(backend)) ?? '')
      })
    }
  })
}
