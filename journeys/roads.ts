import {people, type Customer, type Somebody} from './journey'
import {pin, typePin} from './wallet'

/** One way on which money leaves or comes, as the person walks it. */
export type Road = {
  name: string
  who: Somebody
  /** What moves the money. */
  order: string
  /** What moves, once; for points their number. */
  pesos: number
  /** From home to the tap that pays. */
  pay: (customer: Customer) => Promise<unknown>
  /** What the person reads as long as nobody knows how it ended. */
  unclear: string | RegExp
  /** What they do next, where it isn't the same again: look how it stands. */
  look?: (customer: Customer) => Promise<unknown>
  /** What that tells them. */
  again: string | RegExp
  /** Seconds after which nobody waits any more. */
  patience?: number
}

const processing = 'Tu pago sigue en proceso'
const earlier = 'Tu operación ya se realizó'
const takesLong = /está tomando más tiempo/

/** Taps what is shown only the first time, until the page behind it is there. */
async function passFirstPages({page}: Customer, names: string[], goal: string | RegExp) {
  const behind = page.getByText(goal).filter({visible: true}).first()
  for (const name of names) {
    const button = page.getByRole('button', {name, exact: true}).last()
    await button.or(behind).first().waitFor()
    if (await button.isVisible()) await button.click()
  }
  await behind.waitFor()
}

async function openWallet(customer: Customer) {
  await customer.tap(/^Orvel Pay/)
  const home = customer.page.getByText('Ir a movimientos')
  const pad = customer.page.getByText('Ingresa tu PIN de seguridad')
  await home.or(pad).first().waitFor()
  if (await pad.isVisible()) await typePin(customer, pin)
  await home.waitFor()
}

export const roads: Road[] = [
  {
    name: 'a partner’s till',
    who: people.bruno,
    order: 'telefono/personas/motorqrinicio',
    pesos: 17_750,
    async pay(customer) {
      await customer.scan('q1000001')
      await customer.tap(/^Pagar \$/)
    },
    unclear: processing,
    look: customer => customer.scan('q1000001'),
    again: 'Esta venta ya fue pagada.',
  },
  {
    name: 'a parking debt',
    who: people.bruno,
    order: 'parking_usuario_pagomanual',
    pesos: 3200,
    async pay(customer) {
      await customer.open('/parkingpago')
      await customer.tap('Pagar $3.200')
      await customer.tap('Pagar $3.200')
    },
    unclear: processing,
    look: customer => customer.tap('Parking digital'),
    again: 'Autos vinculados',
  },
  {
    name: 'a transfer to a bank',
    who: people.ana,
    order: 'gateway_egresoscca_crear',
    pesos: 20_000,
    async pay(customer) {
      await openWallet(customer)
      await customer.tap('Transferir')
      await customer.tap(/Transfiere a otras cuentas/)
      await passFirstPages(customer, ['Continuar', 'Sincronizar'], 'Multicuenta')
      await customer.tap(/^Carla Muñoz/)
      await customer.tap(/Banco Andino/)
      await customer.fill('Monto', '20000')
      await customer.tap('Transferir')
      await customer.tap('Autorizar')
      await typePin(customer, pin)
    },
    unclear: takesLong,
    again: earlier,
  },
]
