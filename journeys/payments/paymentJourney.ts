import type {Backend} from '../backend'
import type {Customer, Somebody} from '../journey'
import {pin, typePin} from '../wallet'

/** One way on which money leaves or comes, as the person walks it. */
export type PaymentJourney = {
  name: string
  who: Somebody
  /** What moves the money. */
  order: string
  /** What moves, once; for points their number. Nothing where it is another amount each day. */
  pesos?: number
  /** What somebody else shows, or asks for: its code. */
  offer?: (backend: Backend) => Promise<string>
  /** From home to the page that says what is paid. */
  go: (customer: Customer, code: string) => Promise<unknown>
  /** The tap that pays, and what is asked for then. */
  confirm: (customer: Customer) => Promise<unknown>
  /** What the person reads as long as nobody knows how it ended. */
  unclear: string | RegExp
  /** What they do next, where it isn't the same again: look how it stands. */
  look?: PaymentJourney['go']
  /** What that tells them. */
  again: string | RegExp
  /** Something that changes between the page and the tap, and what is read then: nothing has been paid. */
  change?: {
    happens: (customer: Customer) => Promise<unknown>
    confirm?: (customer: Customer) => Promise<unknown>
    reads: string | RegExp
  }
  /** Seconds after which nobody waits any more. */
  patience?: number
}

export const unclearPage = 'Tu pago sigue en proceso'
export const earlierIsPaid = 'Tu operación ya se realizó'

export const choose = ({page}: Customer, name: string | RegExp) => page.getByRole('radio', {name}).last().click()

/** Taps what is shown only the first time, until the page behind it is there. */
export async function passFirstPages({page}: Customer, names: string[], goal: string | RegExp) {
  const behind = page.getByText(goal).filter({visible: true}).first()
  for (const name of names) {
    const button = page.getByRole('button', {name, exact: true}).last()
    await button.or(behind).first().waitFor()
    if (await button.isVisible()) await button.click()
  }
  await behind.waitFor()
}

/** The wallet asks for its PIN unless it has just been given. */
export async function goIntoWallet(customer: Customer) {
  await customer.tap(/^Orvel Pay/)
  await passPin(customer, 'Ir a movimientos')
}

export async function passPin(customer: Customer, goal: string) {
  const behind = customer.page.getByText(goal).first()
  const pad = customer.page.getByText('Ingresa tu PIN de seguridad')
  await behind.or(pad).first().waitFor()
  if (await pad.isVisible()) await typePin(customer, pin)
  await behind.waitFor()
}
