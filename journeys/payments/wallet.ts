import {people, type Customer} from '../journey'
import {pin, typePin} from '../wallet'
import {earlierIsPaid, goIntoWallet, passFirstPages, passPin, type PaymentJourney} from './paymentJourney'

const who = people.ana
const takesLong = /está tomando más tiempo/
const usedUp = 'Este código ya no es válido.'
const isApproved = 'Vuelve al comercio para confirmar el pago'

/** The bank blocks the wallet. */
const isBlocked = {
  happens: ({backend}: Customer) => backend.local('wallet', {phone: 56911111111, state: 'BLOQUEADA'}),
  reads: /bloque/i,
}

async function authorise(customer: Customer) {
  await customer.tap('Autorizar')
  await typePin(customer, pin)
}

/** Payments that the user authorises with the PIN. */
const authorised = {confirm: authorise, change: isBlocked, unclear: takesLong, again: earlierIsPaid}

async function goToFriend(customer: Customer) {
  await goIntoWallet(customer)
  await customer.tap('Cobrar y pagar')
  await passFirstPages(customer, ['Comenzar'], 'Cobrar y Pagar')
  await customer.tap(/^Carla Muñoz.*6\.500/)
}

/** Payments into and out of the wallet. */
export const walletPayments: PaymentJourney[] = [
  {
    name: 'a transfer to a bank',
    who,
    order: 'gateway_egresoscca_crear',
    pesos: 20_000,
    async go(customer) {
      await goIntoWallet(customer)
      await customer.tap('Transferir')
      await customer.tap(/Transfiere a otras cuentas/)
      await passFirstPages(customer, ['Continuar', 'Sincronizar'], 'Multicuenta')
      await customer.tap(/^Carla Muñoz/)
      await customer.tap(/Banco Andino/)
      await customer.fill('Monto', '20000')
      await customer.tap('Transferir')
    },
    ...authorised,
  },
  {
    name: 'a withdrawal to a bank',
    who,
    order: 'gateway_egresoscca_crear',
    pesos: 8000,
    async go(customer) {
      await goIntoWallet(customer)
      await customer.tap('Retirar')
      await customer.tap(/^Retira a tu cuenta bancaria/)
      await customer.tap(/^Mi cuenta sueldo/)
      await customer.fill('Monto', '8000')
      await customer.tap('Retirar')
    },
    ...authorised,
  },
  {
    name: 'a top-up by card',
    who,
    order: 'gateway_ingresosmotorpagodravi_crear',
    pesos: 5000,
    async go(customer) {
      await goIntoWallet(customer)
      await customer.tap('Abonar')
      await customer.tap(/^Abona con tus tarjetas/)
      await customer.page.getByRole('radio', {name: '$5.000'}).click()
    },
    async confirm(customer) {
      await customer.tap('Confirmar')
      await typePin(customer, pin)
    },
    unclear: takesLong,
    again: earlierIsPaid,
  },
  {
    name: 'cash from a till',
    who,
    order: 'abonoretirocomercios_iniciaabonoretiro_post',
    pesos: 10_000,
    async offer(backend) {
      const till = {type: 'RETIRO_EFECTIVO', pesos: 10_000}
      return (await backend.local<{code: string}>('cash', till)).code
    },
    async go(customer, code) {
      await customer.scan(code)
      await passPin(customer, 'Confirma tu retiro')
    },
    confirm: authorise,
    change: isBlocked,
    unclear: 'Tiempo de espera de confirmación excedido',
    async look(customer, code) {
      await customer.scan(code)
      await passPin(customer, usedUp)
    },
    again: usedUp,
  },
  {
    name: 'a payment to a contact',
    who,
    order: 'gateway_transferenciasinternas_preautorizar',
    pesos: 3000,
    async go(customer) {
      await goIntoWallet(customer)
      await customer.tap('Cobrar y pagar')
      await passFirstPages(customer, ['Comenzar'], 'Cobrar y Pagar')
      await customer.tap(/^Pagar$/)
      await passFirstPages(customer, ['Sincronizar'], 'Josefa')
      await customer.tap(/Josefa Lagos/)
      await customer.fill('Monto', '3000')
      await customer.tap('Pagar')
    },
    ...authorised,
  },
  {
    name: 'a charge from a friend',
    who,
    order: 'gateway_transferenciasinternas_preautorizar',
    pesos: 6500,
    go: goToFriend,
    async confirm(customer) {
      await customer.tap('Pagar')
      await typePin(customer, pin)
    },
    change: isBlocked,
    unclear: takesLong,
    look: goToFriend,
    again: 'Pagaste el cobro',
  },
  {
    name: 'an online purchase',
    who,
    order: 'tarjetasauth_autenticacion_post',
    pesos: 12_990,
    async go(customer) {
      await customer.scan('600000001')
      await passPin(customer, 'Autorización de pago pendiente')
    },
    confirm: authorise,
    change: {...isBlocked, reads: 'Algo salió mal'},
    unclear: takesLong,
    async look(customer) {
      await customer.scan('600000001')
      await passPin(customer, isApproved)
    },
    again: isApproved,
  },
]
