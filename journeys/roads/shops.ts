import {people} from '../journey'
import {choose, passFirstPages, unclearPage, type Road} from './road'

const sale = 'telefono/personas/venta'
const isPaid = 'Esta venta ya fue pagada.'

/** Where something is sold, and paid with the phone. */
export const shopRoads: Road[] = [
  {
    name: 'a partner’s till',
    who: people.bruno,
    order: 'telefono/personas/motorqrinicio',
    pesos: 17_750,
    async pay(customer) {
      await customer.scan('q1000001')
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    look: customer => customer.scan('q1000001'),
    again: isPaid,
  },
  {
    name: 'a till of the earlier app',
    who: people.bruno,
    order: 'zumbra/venta/defineformapagomall',
    pesos: 4870,
    async pay(customer) {
      await customer.scan('ZUM001')
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    look: customer => customer.scan('ZUM001'),
    again: isPaid,
  },
  {
    name: 'a till',
    who: people.bruno,
    order: sale,
    pesos: 1690,
    async pay(customer) {
      await customer.scan('37001002')
      await customer.see('Tus productos (1 ud)')
      await customer.backend.hurry(2)
      await customer.tap(/^Pagar/)
    },
    unclear: unclearPage,
    look: customer => customer.tap('Historial'),
    again: '$1.690',
  },
  {
    name: 'an island',
    who: people.bruno,
    order: 'motorpagoorvelapp_iniciapago_post',
    pesos: 11_990,
    async pay(customer) {
      await customer.scan('40000002')
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    again: '¡Aprobadísimo!',
  },
  {
    name: 'a pump with an attendant',
    who: people.bruno,
    order: sale,
    pesos: 18_821,
    async pay(customer) {
      await customer.scan('16000102')
      await customer.see(/litros - Gas 95/)
      await customer.backend.hurry(20)
      await customer.see('Detalle de compra')
      await customer.tap(/^Pagar \$/)
    },
    unclear: unclearPage,
    look: customer => customer.tap('Historial'),
    again: '$18.821',
  },
  {
    name: 'a pump that people use by themselves',
    who: people.bruno,
    order: sale,
    pesos: 20_000,
    async pay(customer) {
      await customer.scan('16000105')
      await passFirstPages(customer, ['Entendido'], 'Selección de producto')
      await choose(customer, '$20.000')
      await choose(customer, /^95/)
      await customer.tap('Continuar')
      await customer.tap('Pagar $20.000')
    },
    unclear: unclearPage,
    look: customer => customer.scan('16000105'),
    again: 'Sigue las instrucciones en el surtidor',
  },
]
