import type {Backend} from './backend'
import {expect, type Customer} from './journey'
import type {PaymentJourney} from './payments/paymentJourney'

type Attack = (customer: Customer, payment: PaymentJourney, code: string) => Promise<void>

const readLedger = (backend: Backend) => backend.local<{id: string; kind: string; moved: number}[]>('ledger')

/** Transactions that no journey starts: the nightly top-up of a transit card, and refunds for unused fuel. */
const automatic = ['Carga zez! automática', 'devolucion']

/** Returns a function that returns how many pesos have moved since this call. */
async function watchLedger(backend: Backend) {
  const before = new Set((await readLedger(backend)).map(({id}) => id))
  return async () => {
    const since = (await readLedger(backend)).filter(({id, kind}) => !before.has(id) && !automatic.includes(kind))
    return since.reduce((sum, {moved}) => sum + Math.abs(moved), 0)
  }
}

async function pay(customer: Customer, {go, confirm}: PaymentJourney, code: string) {
  await go(customer, code)
  await confirm(customer)
}

/** Pays without a response to the order. Returns a check that no more money has moved since. */
async function payWithoutResponse(customer: Customer, payment: PaymentJourney, code: string, kind: 'cut' | 'swallow') {
  const {backend} = customer
  const moved = await watchLedger(backend)
  await backend.fail({operation: payment.order, kind})
  await pay(customer, payment, code)
  // The bank needs some seconds.
  await expect.poll(() => backend.hurry(1).then(moved)).not.toBe(0)
  const once = await moved()
  if (payment.pesos !== undefined) expect(once).toBe(payment.pesos)
  return async () => expect(await moved()).toBe(once)
}

/** Gives the bank time to decide, and then stops the clock: otherwise a paid pump would finish during the next steps. */
const letBankDecide = (backend: Backend) => backend.hurryAndPause(10)

/** Starts the same payment again, and expects the app to say that it was already made. */
async function payAgain(customer: Customer, payment: PaymentJourney, code: string) {
  await (payment.look ? payment.look(customer, code) : pay(customer, payment, code))
  await customer.see(payment.again)
}

const waysOut =
  /^(Entendido|Aceptar|Cerrar|Omitir|Salir|Siguiente|Comenzar|Volver|Revisar Seguimientos|(Volver|Ir) a(l? inicio| Pago de cuentas))$/

/** Returns home from any page, by its buttons. */
async function goHome({page}: Customer) {
  const home = page.getByText('¡Hola').filter({visible: true}).first()
  const wayOut = page.getByRole('button', {name: waysOut}).last()
  for (let taps = 0; taps < 12; taps++) {
    await home.or(wayOut).first().waitFor()
    if (await home.isVisible()) return
    // Hints that a page shows on the first visit may cover the button.
    await wayOut.click({timeout: 3000}).catch(() => {})
  }
  await home.waitFor()
}

/** The order arrives, but from then on every request hangs without a response. */
const hangingConnection: Attack = async (customer, payment, code) => {
  const {page, backend} = customer
  const isPaidOnce = await payWithoutResponse(customer, payment, code, 'swallow')
  // The bank decides before the app asks, whose clock is about to run much faster than that of the back end.
  await backend.hurryAndPause(2)
  const end = page.getByText(payment.unclear).filter({visible: true}).first()
  for (let seconds = 0; seconds < 60 && !(await end.isVisible()); seconds++) {
    await page.clock.runFor(1000)
    await page.waitForTimeout(50)
  }
  await expect(end).toBeVisible()

  await backend.mend()
  await letBankDecide(backend)
  await goHome(customer)
  await payAgain(customer, payment, code)
  await isPaidOnce()
}

const denial = /No pagad|No fue posible|no pudieron ser|rechazó|No se hizo ningún pago/

/** A gateway delivers an order late, without a response. Until then the app must not say that nothing was paid. */
const lateOrder: Attack = async (customer, payment, code) => {
  const {page, backend} = customer
  const moved = await watchLedger(backend)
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

/** The app is closed before a response arrives, and opened again. */
export const closedApp: Attack = async (customer, payment, code) => {
  const {backend} = customer
  const isPaidOnce = await payWithoutResponse(customer, payment, code, 'cut')
  await customer.open()
  await backend.mend()
  await letBankDecide(backend)
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await payAgain(customer, payment, code)
  await isPaidOnce()
}

/** The data on the page are outdated when the user taps: the app says so, and nothing is paid. */
export const changedMeanwhile: Attack = async (customer, payment, code) => {
  if (!payment.change) return
  const {happens, confirm = payment.confirm, reads} = payment.change
  const moved = await watchLedger(customer.backend)
  await payment.go(customer, code)
  await happens(customer)
  await confirm(customer)
  await customer.see(reads)
  expect(await moved()).toBe(0)
}

/** The first two need a clock of the page that can be moved forward, which `PhonePage` does not have. */
export const attacks: Record<string, Attack> = {
  ...(!process.env.PHONES && {'a connection that hangs': hangingConnection, 'an order that arrives late': lateOrder}),
  'an app that is closed': closedApp,
  'a change between the page and the tap': changedMeanwhile,
}
