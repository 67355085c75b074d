import type {Browser} from '@playwright/test'
import {Customer, expect, people, test, type Somebody} from './journey'
import {openWallet, typePin} from './wallet'

const pin = '271828'
/** Is among Ana's contacts, and has a wallet. */
const josefa = {phone: '977771001', name: 'Josefa'}

/** Into the wallet's home, on a phone of their own. */
async function enterWallet(customer: Customer, who: Somebody = people.ana) {
  await customer.signIn(who)
  await openWallet(customer, pin)
  await customer.tap(/^Orvel Pay/)
  await customer.see('Ir a movimientos')
}

async function onAnotherPhone(browser: Browser, {backend}: Customer, who: Somebody) {
  const page = await (await browser.newContext()).newPage()
  if (process.env.METRO_PORT) await page.routeWebSocket(/\/hot/, () => {})
  const customer = new Customer(page, backend)
  await enterWallet(customer, who)
  return customer
}

test('ana charges two friends, and one pays: both see it, and the money has moved', async ({
  customer: ana,
  browser,
}) => {
  await enterWallet(ana)
  await ana.tap('Cobrar y pagar')
  await ana.tap('Comenzar')
  await ana.tap(/^Cobrar$/)
  await ana.tap(/Cobrar a tus contactos/)
  await ana.tap('Sincronizar')
  await ana.page.getByRole('checkbox', {name: /Carla Muñoz/}).click()
  await ana.page.getByRole('checkbox', {name: /Josefa Lagos/}).click()
  await ana.tap('Continuar')
  await ana.fill('Monto', '10001')
  await ana.see('Enviarás 2 cobros de $5.000')
  await ana.fill('Mensaje (opcional)', 'Asado del domingo')
  await ana.tap('Cobrar')
  await ana.see(/Hiciste un cobro por/)

  const friend = await onAnotherPhone(browser, ana, josefa)
  await friend.open('/billetera_cobros_pagos?phone=56911111111')
  await friend.see('Ingresa tu PIN de seguridad')
  await typePin(friend, pin)
  await friend.see('Asado del domingo')
  await friend.tap('Pagar')
  await typePin(friend, pin)
  await friend.see('Monto pagado')

  await ana.tap('Volver al inicio')
  await ana.see('$458.880')
  await ana.tap('Volver')
  await ana.tap(/^Menú/)
  await ana.tap(/^Notificaciones/)
  await ana.see('Josefa pagó tu cobro')
})

test('a transfer whose answer is lost is sent once, however often the person tries', async ({customer, backend}) => {
  await enterWallet(customer)
  await customer.tap('Transferir')
  await customer.tap(/Transfiere a otras cuentas/)
  await customer.tap('Continuar')
  await customer.tap('Sincronizar')
  await customer.see('Multicuenta')
  await customer.tap(/^Carla Muñoz/)
  await customer.tap(/Banco Andino/)
  await customer.fill('Monto', '20000')
  await customer.tap('Transferir')
  await backend.fail({operation: 'gateway_egresoscca_crear', kind: 'lose'})
  await customer.tap('Autorizar')
  await typePin(customer, pin)
  await customer.see('Transferencia realizada')
  await customer.tap('Volver al inicio')
  await customer.see('$433.880')
  await expect(customer.page.getByText('$453.880')).toHaveCount(0)
})
