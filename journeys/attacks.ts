import type {Backend} from './backend'
import {expect, type Customer} from './journey'
import type {PaymentJourney} from './payments/paymentJourney'

type Attack = (customer: Customer, payment: PaymentJourney, code: string) => Promise<void>

const books = (backend: Backend) => backend.local<{id: string; kind: string; moved: number}[]>('ledger')

/** A transit card is filled by itself while a journey passes one in the morning; what was not loaded comes back. */
const byItself = ['Carga zez! automática', 'devolucion']

/** Tells what has moved since. */
async function watchBooks(backend: Backend) {
  const before = new Set((await books(backend)).map(({id}) => id))
  return async () => {
    const since = (await books(backend)).filter(({id, kind}) => !before.has(id) && !byItself.includes(kind))
    return since.reduce((sum, {moved}) => sum + Math.abs(moved), 0)
  }
}

async function pay(customer: Customer, {go, confirm}: PaymentJourney, code: string) {
  await go(customer, code)
  await confirm(customer)
}

/** Pays, and comes back when the money has moved and nobody has told the app so; gives a look at whether more has. */
async function payUnheard(customer: Customer, payment: PaymentJourney, code: string, kind: 'cut' | 'swallow') {
  const {backend} = customer
  const moved = await watchBooks(backend)
  await backend.fail({operation: payment.order, kind})
  await pay(customer, payment, code)
  // The bank takes its time.
  await expect.poll(() => backend.hurry(1).then(moved)).not.toBe(0)
  const once = await moved()
  if (payment.pesos !== undefined) expect(once).toBe(payment.pesos)
  return async () => expect(await moved()).toBe(once)
}

/** The same again: what was paid is told, and nothing more is paid. */
async function payAgain(customer: Customer, payment: PaymentJourney, code: string) {
  await (payment.look ? payment.look(customer, code) : pay(customer, payment, code))
  await customer.see(payment.again)
}

const waysOut =
  /^(Entendido|Aceptar|Cerrar|Omitir|Salir|Siguiente|Comenzar|Volver|Revisar Seguimientos|(Volver|Ir) a(l? inicio| Pago de cuentas))$/

/** Wherever the person stands, its buttons lead home. */
async function goHome({page}: Customer) {
  const home = page.getByText('¡Hola').filter({visible: true}).first()
  const wayOut = page.getByRole('button', {name: waysOut}).last()
  for (let taps = 0; taps < 12; taps++) {
    await home.or(wayOut).first().waitFor()
    if (await home.isVisible()) return
    // A page's first hints may come to lie over it.
    await wayOut.click({timeout: 3000}).catch(() => {})
  }
  await home.waitFor()
}

/** The order gets through; from then on the line takes everything and brings nothing back. */
const swallowedLine: Attack = async (customer, payment, code) => {
  const {page, backend} = customer
  const isPaidOnce = await payUnheard(customer, payment, code, 'swallow')
  const end = page.getByText(payment.unclear).filter({visible: true}).first()
  for (let seconds = 0; seconds < (payment.patience ?? 150) && !(await end.isVisible()); seconds += 5) {
    await page.clock.runFor(5000)
    await page.waitForTimeout(50)
  }
  await expect(end).toBeVisible()

  await backend.mend()
  // The bank has decided meanwhile.
  await backend.hurry(10)
  await goHome(customer)
  await payAgain(customer, payment, code)
  await isPaidOnce()
}

const denial = /No pagad|No fue posible|no pudieron ser|rechazó|No se hizo ningún pago/

/** The phone has lost the order, and a gateway hands it on after all. Nobody reads before that nothing was paid. */
const lateOrder: Attack = async (customer, payment, code) => {
  const {page, backend} = customer
  const moved = await watchBooks(backend)
  await backend.fail({operation: payment.order, kind: 'late', seconds: 12})
  await pay(customer, payment, code)
  for (let seconds = 0; seconds < 40; seconds += 2) {
    await page.clock.runFor(2000)
    await backend.hurry(2)
    if ((await moved()) === 0) await expect(page.getByText(denial).filter({visible: true})).toHaveCount(0)
  }
  const once = await moved()
  expect(once).toBe(payment.pesos ?? once)
  expect(once).not.toBe(0)
  await expect(page.getByText(denial).filter({visible: true})).toHaveCount(0)
}

/** The app is closed before anybody has answered, and opened again. */
export const closedApp: Attack = async (customer, payment, code) => {
  const {backend} = customer
  const isPaidOnce = await payUnheard(customer, payment, code, 'cut')
  await customer.open()
  await backend.mend()
  // The bank has decided meanwhile.
  await backend.hurry(10)
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await payAgain(customer, payment, code)
  await isPaidOnce()
}

/** What the page says is no longer so when the person taps: they are told, and have paid nothing. */
export const changedMeanwhile: Attack = async (customer, payment, code) => {
  if (!payment.change) return
  const {happens, confirm = payment.confirm, reads} = payment.change
  const moved = await watchBooks(customer.backend)
  await payment.go(customer, code)
  await happens(customer)
  await confirm(customer)
  await customer.see(reads)
  expect(await moved()).toBe(0)
}

/** Phones here have no clock that can be set forward. */
export const attacks: Record<string, Attack> = {
  ...(!process.env.PHONES && {'a line that swallows all': swallowedLine, 'an order that is late': lateOrder}),
  'an app that is closed': closedApp,
  'a change between the page and the tap': changedMeanwhile,
}
