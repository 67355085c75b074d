import type {Backend} from '../backend'
import type {Customer, Somebody} from '../journey'
import {pin, typePin} from '../wallet'

/** The steps of a user who pays, for one kind of payment. */
export type PaymentJourney = {
  name: string
  who: Somebody
  /** The operation that moves the money. */
  order: string
  /** The pesos or points that one payment moves. Left out when the amount changes from day to day. */
  pesos?: number
  /** Creates the other party's part of the payment, and returns its code. */
  offer?: (backend: Backend) => Promise<string>
  /** Goes from home to the page with the price. */
  go: (customer: Customer, code: string) => Promise<unknown>
  /** Taps the button that pays, and answers what the app asks then. */
  confirm: (customer: Customer) => Promise<unknown>
  /** The text while the result is unknown. */
  unclear: string | RegExp
  /** Opens the page that shows the result later. Without it the user starts the same payment again. */
  look?: PaymentJourney['go']
  /** The text that says there that the payment was made. */
  again: string | RegExp
  /** A change after the page was opened and before the user taps, and the text with which the app refuses the payment. */
  change?: {
    happens: (customer: Customer) => Promise<unknown>
    confirm?: (customer: Customer) => Promise<unknown>
    reads: string | RegExp
  }
}

export const unclearPage = 'Tu pago sigue en proceso'
export const earlierIsPaid = 'Tu operación ya se realizó'

export const choose = ({page}: Customer, name: string | RegExp) => page.getByRole('radio', {name}).last().click()

/** Taps through introductions that are only shown the first time, until `goal` is visible. */
export async function passFirstPages({page}: Customer, names: string[], goal: string | RegExp) {
  const behind = page.getByText(goal).filter({visible: true}).first()
  for (const name of names) {
    const button = page.getByRole('button', {name, exact: true}).last()
    await button.or(behind).first().waitFor()
    if (await button.isVisible()) await button.click()
  }
  await behind.waitFor()
}

/** Opens the wallet. It asks for the PIN unless the user has just typed it. */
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
