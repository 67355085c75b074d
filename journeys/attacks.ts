import type {Backend} from './backend'
import {expect, type Customer} from './journey'
import type {Road} from './roads'

type Attack = (customer: Customer, road: Road) => Promise<void>

const books = (backend: Backend) => backend.local<{id: string; kind: string; moved: number}[]>('ledger')

/** Tells what has moved since. */
async function watchBooks(backend: Backend) {
  const before = new Set((await books(backend)).map(({id}) => id))
  return async () => (await books(backend)).filter(({id}) => !before.has(id)).map(({moved}) => Math.abs(moved))
}

/** Pays, and comes back when the money has moved and nobody has told the app so. */
async function payUnheard(customer: Customer, {order, pesos, pay}: Road, kind: 'cut' | 'swallow') {
  const {backend} = customer
  const moved = await watchBooks(backend)
  await backend.fail({operation: order, kind})
  await pay(customer)
  await expect.poll(moved).toEqual([pesos])
  return moved
}

/** The same again: what was paid is told, and nothing more is paid. */
async function payAgain(customer: Customer, {pay, look = pay, again}: Road) {
  await look(customer)
  await customer.see(again)
}

const waysOut = /^(Entendido|Aceptar|Cerrar|Salir|Volver|(Volver|Ir) al? inicio)$/

/** Wherever the person stands, its buttons lead home. */
async function goHome({page}: Customer) {
  const home = page.getByText('¡Hola').filter({visible: true}).first()
  const wayOut = page.getByRole('button', {name: waysOut}).last()
  for (let taps = 0; taps < 8; taps++) {
    await home.or(wayOut).first().waitFor()
    if (await home.isVisible()) return
    await wayOut.click()
  }
  await home.waitFor()
}

/** The order gets through; from then on the line takes everything and brings nothing back. */
const swallowedLine: Attack = async (customer, road) => {
  const {page, backend} = customer
  const moved = await payUnheard(customer, road, 'swallow')
  const end = page.getByText(road.unclear).filter({visible: true}).first()
  for (let seconds = 0; seconds < (road.patience ?? 125) && !(await end.isVisible()); seconds += 5) {
    await page.clock.runFor(5000)
    await page.waitForTimeout(50)
  }
  await expect(end).toBeVisible()

  await backend.mend()
  await goHome(customer)
  await payAgain(customer, road)
  expect(await moved()).toEqual([road.pesos])
}

/** The app is closed before anybody has answered, and opened again. */
const closedApp: Attack = async (customer, road) => {
  const {backend} = customer
  const moved = await payUnheard(customer, road, 'cut')
  await customer.open()
  await backend.mend()
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await payAgain(customer, road)
  expect(await moved()).toEqual([road.pesos])
}

/** Phones here have no clock that can be set forward. */
export const attacks: Record<string, Attack> = {
  ...(!process.env.PHONES && {'a line that swallows all': swallowedLine}),
  'an app that is closed': closedApp,
}
