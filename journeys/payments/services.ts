import {people} from '../journey'
import {chargeWithRefusedCard} from '../charge'
import {describeParcel, takeBag} from '../parcel'
import {pin, typePin} from '../wallet'
import {choose, earlierIsPaid, unclearPage, type PaymentJourney} from './paymentJourney'

/** Payments that start from home. */
export const servicePayments: PaymentJourney[] = [
  {
    name: 'a parking debt',
    who: people.bruno,
    order: 'parking_usuario_pagomanual',
    pesos: 3200,
    async go(customer) {
      await customer.open('/parkingpago')
      await customer.tap('Pagar $3.200')
    },
    async confirm(customer) {
      await customer.tap('Pagar $3.200')
    },
    unclear: unclearPage,
    look: customer => customer.tap('Parking digital'),
    again: 'Autos vinculados',
  },
  {
    name: 'bills',
    who: people.ana,
    order: 'motorpagocuentas_inicio_post',
    async go(customer) {
      await customer.tap('Pagar cuentas')
      await customer.see('Pagarás 4 cuentas')
      await customer.tap('Ir a pagar')
      await choose(customer, 'Visa')
    },
    async confirm(customer) {
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    look: customer => customer.tap('Pagar cuentas'),
    again: 'Cuentas sin deuda',
  },
  {
    name: 'a transfer abroad',
    who: people.ana,
    order: 'remesas_motorpago_inicio',
    pesos: 60_000,
    async go(customer) {
      await customer.open('/remesas_simular')
      await customer.fill('Envías', '60000')
      await customer.tap('Simular')
      await customer.tap('Continuar')
      await customer.tap(/Rosa Quispe/)
    },
    async confirm(customer) {
      await customer.tap('Pagar $60.000')
      await typePin(customer, pin)
    },
    // The quote is valid for 15 minutes.
    change: {happens: ({backend}) => backend.hurry(16 * 60), reads: 'Tu cotización venció'},
    unclear: /Estamos procesando tu envío/,
    again: earlierIsPaid,
  },
  {
    name: 'a transit card',
    who: people.ana,
    order: 'rarecarga_crear_post',
    pesos: 2000,
    async go(customer) {
      await customer.tap('Carga zez!')
      // A promotion is shown once, as soon as its picture has loaded.
      const notice = customer.page.getByRole('button', {name: 'Entiendo'})
      await customer.page.addLocatorHandler(notice, () => notice.click())
      await customer.tap('Cargar')
      await choose(customer, '$2.000')
      await customer.tap('Continuar')
    },
    async confirm(customer) {
      await customer.tap('Pagar $2.000')
    },
    unclear: 'Estamos procesando tu carga',
    // The card's page lists the top-up.
    look: customer => customer.tap('Carga zez!'),
    again: '$2.000',
  },
  {
    name: 'points for a coupon',
    who: people.ana,
    order: 'telefono/personas/canje',
    pesos: 900,
    async go(customer) {
      await customer.tap('Brio')
      await customer.tap(/Tienes .* puntos Brio/)
      await customer.tap(/Café latte mediano/)
      await customer.tap('Obtener cupón')
    },
    async confirm(customer) {
      await customer.tap('Confirmar')
    },
    unclear: 'Tu canje sigue en proceso',
    // The back end can't tell the state of this payment, so the app asks the user whether to pay again.
    again: 'No sabemos si tu operación anterior se completó',
  },
  {
    name: 'the monthly plan of an electric car',
    who: people.ana,
    order: 'telefono_usuarioplan_post',
    pesos: 9990,
    async go(customer) {
      await customer.open('/landingambrel')
      await customer.tap(/^Suscribirme/)
      await customer.tap('Comenzar')
      await customer.page.getByRole('checkbox').click()
    },
    async confirm(customer) {
      await customer.tap('Suscribirme')
    },
    unclear: unclearPage,
    async look(customer) {
      await customer.open('/landingambrel')
      await customer.tap(/^Ver mi suscripción/)
    },
    again: /Válida hasta/,
  },
  {
    name: 'a parcel',
    who: people.bruno,
    order: 'motorpagoenvios_inicio_post',
    pesos: 3490,
    async go(customer) {
      await customer.scan('b100001')
      await describeParcel(customer, '510000001')
    },
    confirm: customer => customer.tap('Pagar $3.490'),
    unclear: 'Se ha perdido la conexión a internet',
    async look(customer) {
      await customer.scan('b100001')
      await takeBag(customer, '510000001')
    },
    // The parcel is paid and can be handed in.
    again: 'Falta poco, tienes 1 OS por admitir',
  },
  {
    name: 'an electric charge',
    who: people.bruno,
    order: 'telefono_postpago_post',
    async go(customer) {
      await chargeWithRefusedCard(customer)
      await customer.tap('Cambiar')
      await choose(customer, 'Visa')
    },
    confirm: customer => customer.tap('Reintentar Pago'),
    unclear: unclearPage,
    look: customer => customer.tap('Historial'),
    again: /Ambrel/,
  },
]
