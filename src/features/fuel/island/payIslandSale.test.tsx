import {afterEach, expect, test, vi} from 'vitest'
import {dropUser} from '../../../session/perUser'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {payIslandSale} from './payIslandSale'

afterEach(() => {
  vi.unstubAllGlobals()
  dropUser()
})

const checkout = {
  sale: {id: 'isla-1', total: 5000, carbon: {pesos: 0, kilograms: 0}, toPrice: {CodigoTrx: 'pos-1'}},
  tip: 0,
  coupon: {code: ''},
} as unknown as FuelCheckout
const card = {code: 'card', kind: 'oneclick'} as PaymentMethod

const answer = (status_code: string, data = {}) =>
  new Response(JSON.stringify({statusCode: '200', data: {status_code, data}}))

test.each([
  ['did not arrive is sent again', false, 2],
  ['arrived, though its answer was lost, is only asked for', true, 1],
])('an order that %s', async (_, arrives, orders) => {
  const sent: string[] = []
  let isKnown = false
  vi.stubGlobal('fetch', async (_url: string, {body}: {body: string}) => {
    const {tipoTransaccion} = JSON.parse(body)
    sent.push(tipoTransaccion)
    if (tipoTransaccion === 'motorpagoorvelapp_consultaapp_get') {
      return isKnown ? answer('200', {estado_cierre: 'CERRADA_OK'}) : answer('400')
    }
    const isFirst = sent.length === 1
    isKnown = arrives || !isFirst
    if (isFirst) throw new TypeError('Network request failed')
    return answer('200', {tiempo_caducidad: 60})
  })
  expect(await payIslandSale(checkout, card, undefined)).toMatchObject({
    kind: 'paid',
    receipt: {idTransaccion: 'pos-1'},
  })
  expect(sent.filter(kind => kind === 'motorpagoorvelapp_iniciapago_post')).toHaveLength(orders)
})
