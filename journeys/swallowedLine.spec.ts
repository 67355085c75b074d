import {expect, people, test, type Customer, type Somebody} from './journey'
import {openWallet, typePin} from './wallet'

type Road = {
  name: string
  who: Somebody
  /** What moves the money. */
  start: string
  /** From home to the tap that pays. */
  pay: (customer: Customer) => Promise<unknown>
  /** What the person reads when the wait is over. */
  unclear: string | RegExp
  /** What they do next in an app that was closed: the same again, or look how it stands. */
  look?: (customer: Customer) => Promise<unknown>
  again: string | RegExp
}

const earlier = 'Tu operación ya se realizó'

const roads: Road[] = [
  {
    name: 'a transfer abroad',
    who: people.ana,
    start: 'remesas_motorpago_inicio',
    async pay(customer) {
      await customer.open('/remesas_simular')
      await customer.fill('Envías', '60000')
      await customer.tap('Simular')
      await customer.tap('Continuar')
      await customer.tap(/Rosa Quispe/)
      await customer.tap('Pagar $60.000')
      await typePin(customer, '271828')
    },
    unclear: /Estamos procesando tu envío/,
    again: earlier,
  },
  {
    name: 'a transit card',
    who: people.ana,
    start: 'rarecarga_crear_post',
    async pay(customer) {
      await customer.open('/zez')
      const notice = customer.page.getByRole('button', {name: 'Entiendo'})
      const home = customer.page.getByRole('button', {name: 'Cargar', exact: true})
      await home.waitFor()
      await customer.page.waitForTimeout(1500)
      if (await notice.isVisible()) await notice.click()
      await home.click()
      await customer.page.getByRole('radio', {name: '$2.000'}).click()
      await customer.tap('Continuar')
      await customer.tap('Pagar $2.000')
    },
    unclear: 'Estamos procesando tu carga',
    // It stands on the card's own page.
    look: customer => customer.open('/zez'),
    again: '$2.000',
  },
  {
    name: 'bills',
    who: people.ana,
    start: 'motorpagocuentas_inicio_post',
    async pay(customer) {
      await customer.tap('Pagar cuentas')
      await customer.see('Pagarás 4 cuentas')
      await customer.tap('Ir a pagar')
      await customer.page.getByRole('radio', {name: 'Visa'}).click()
      await customer.tap(/^Pagar \$/)
    },
    unclear: /Aún no (sabemos|tenemos)/,
    look: customer => customer.tap('Pagar cuentas'),
    again: 'Cuentas sin deuda',
  },
]

/** The order gets through; from then on the line takes everything and brings nothing back. */
async function swallowAfter({page}: Customer, start: string) {
  let isSwallowing = false
  await page.route('**/*', async (route, request) => {
    if (isSwallowing) return
    if (request.method() === 'POST' && (request.url() + request.postData()).includes(start)) isSwallowing = true
    await route.continue()
  })
}

for (const {name, who, start, pay, unclear, look = pay, again} of roads) {
  const title = `${name}: nobody waits for ever on a line that swallows all, or pays twice because of it`
  test(title, {tag: '@clock'}, async ({customer, backend}) => {
    test.slow()
    const {page} = customer
    await page.clock.install()
    await customer.signIn(who)
    if (who === people.ana) await openWallet(customer)

    await backend.fail({operation: start, kind: 'lose'})
    await swallowAfter(customer, start)
    await pay(customer)
    const end = page.getByText(unclear).filter({visible: true}).first()
    for (let seconds = 0; seconds < 150 && !(await end.isVisible()); seconds += 5) {
      await page.clock.runFor(5000)
      await page.waitForTimeout(50)
    }
    await expect(end).toBeVisible()

    await page.unrouteAll({behavior: 'ignoreErrors'})
    await backend.hurry(10)
    await customer.open()
    await customer.see('¿Qué quieres hacer hoy?')
    // What was paid can't be begun in all roads.
    void look(customer).catch(() => {})
    await customer.see(again)
  })
}
