import {expect, people, type Customer} from '../journey'
import {choose, passFirstPages, unclearPage, type PaymentJourney} from './paymentJourney'

const sale = 'telefono/personas/venta'
const isPaid = 'Esta venta ya fue pagada.'
const paidMeanwhile = 'Tu pago se realizó'

const pay = (customer: Customer) => customer.tap(/^Pagar \$/)

/** Pays past the reminder that the user has coupons. */
async function payWithoutCoupon(customer: Customer) {
  await pay(customer)
  await customer.tap('Continuar sin cupón')
}

/** Scans a paid sale until the till says that it is paid. The first time, the app may report its own payment instead. */
const scanPaid = (code: string) => async (customer: Customer) => {
  const [told, refused] = [paidMeanwhile, isPaid].map(text => customer.page.getByText(text))
  await customer.scan(code)
  // Unlike `see`, this leaves the message open.
  const isAnswered = async () => (await told!.isVisible()) || (await refused!.isVisible())
  await expect.poll(isAnswered, {timeout: 30_000}).toBe(true)
  if (await told!.isVisible()) await customer.scan(code)
}

/** Opens the store again, which tells the user that their order is paid. */
async function enterPaidStore(customer: Customer) {
  await customer.scan('50170015')
  // Unlike `see`, this leaves the message open.
  await expect.poll(() => customer.page.getByText(paidMeanwhile).isVisible(), {timeout: 30_000}).toBe(true)
}

/** Another phone uses the coupon that the user has chosen. */
const losesCoupon = (coupon: RegExp) => ({
  async happens(customer: Customer) {
    const button = customer.page.getByRole('button', {name: /^Pagar \$/})
    const fullPrice = await button.textContent()
    await choose(customer, coupon)
    await expect(button).not.toHaveText(fullPrice ?? '')
    await customer.backend.local('coupons', {phone: 56911111111, state: '77'})
  },
  confirm: pay,
  reads: 'El total de tu compra cambió. Revísalo antes de pagar.',
})

/** Payments at tills, at pumps and in stores. */
export const shopPayments: PaymentJourney[] = [
  {
    name: 'a partner’s till',
    who: people.ana,
    order: 'telefono/personas/motorqrinicio',
    pesos: 17_750,
    async go(customer) {
      await customer.scan('q1000001')
    },
    confirm: payWithoutCoupon,
    change: losesCoupon(/\$2\.000 en Falbo Burger/),
    unclear: unclearPage,
    look: scanPaid('q1000001'),
    again: isPaid,
  },
  {
    name: 'a till of the earlier app',
    who: people.ana,
    order: 'zumbra/venta/defineformapagomall',
    pesos: 4870,
    async go(customer) {
      await customer.scan('ZUM001')
    },
    async confirm(customer) {
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    look: scanPaid('ZUM001'),
    again: isPaid,
  },
  {
    name: 'a till',
    who: people.ana,
    order: sale,
    pesos: 1690,
    async go(customer) {
      await customer.scan('37001002')
      await customer.see(/^Tus productos|^Detalle de compra/)
      await customer.backend.hurry(4)
    },
    confirm: payWithoutCoupon,
    change: losesCoupon(/Gift card Tindra/),
    unclear: unclearPage,
    look: customer => customer.tap('Historial'),
    again: '$1.690',
  },
  {
    name: 'an island',
    who: people.ana,
    order: 'motorpagoorvelapp_iniciapago_post',
    pesos: 11_990,
    async go(customer) {
      await customer.scan('40000002')
    },
    confirm: payWithoutCoupon,
    change: losesCoupon(/\$20 menos por litro/),
    unclear: unclearPage,
    again: '¡Aprobadísimo!',
  },
  {
    name: 'a pump with an attendant',
    who: people.ana,
    order: sale,
    pesos: 19_053,
    async go(customer) {
      await customer.scan('16000102')
      await customer.see(/litros - Gas 95/)
      await customer.backend.hurry(20)
      await customer.see('Detalle de compra')
    },
    confirm: payWithoutCoupon,
    change: losesCoupon(/\$20 menos por litro/),
    unclear: unclearPage,
    look: customer => customer.tap('Historial'),
    again: '$19.053',
  },
  {
    name: 'a self-service pump',
    who: people.ana,
    order: sale,
    pesos: 20_000,
    async go(customer) {
      await customer.scan('16000105')
      await passFirstPages(customer, ['Entendido'], 'Selección de producto')
      await choose(customer, '$20.000')
      await choose(customer, /^95/)
      await customer.tap('Continuar')
    },
    confirm: payWithoutCoupon,
    change: losesCoupon(/\$20 menos por litro/),
    // The result is known here despite the lost response, because the pump reports it over its WebSocket connection.
    unclear: 'Ya puedes cargar',
    look: customer => customer.scan('16000105'),
    again: 'Sigue las instrucciones en el surtidor',
  },
  {
    name: 'an order in a store',
    who: people.bruno,
    order: 'PEDIDO_CREAR',
    pesos: 1100,
    async go(customer) {
      const {page} = customer
      await customer.scan('50170015')
      await passFirstPages(customer, ['Comenzar'], 'Para retirar en')
      await customer.tap('Escanear productos')
      await customer.typeScannedCode('7801620001018')
      await customer.tap('Agregar $1.100')
      await customer.tap(/^Carro de compras/)
      await page.getByRole('button', {name: 'Continuar', exact: true}).last().click()
      await passFirstPages(customer, ['No, gracias'], 'Detalle de compra')
    },
    confirm: pay,
    unclear: unclearPage,
    look: enterPaidStore,
    again: 'Para retirar en',
  },
]
