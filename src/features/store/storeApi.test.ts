/*
 * Checks how `fetchStoreCampaigns` tells "no campaigns" from "not readable". One missing or
 * unusable list makes the whole result `undefined`, the other list included.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {fetchStoreCampaigns} from './storeApi'

// Keeps globals stubbed in one case from reaching the next.
afterEach(() => void vi.unstubAllGlobals())

/**
 * Without `titulo` and `codigoQr` a coupon is unusable, as the last case shows.
 */
const coupon = {cuponId: 'C1', titulo: 'Café', codigoQr: 'QR1'}
const none = {cuponesValidosTienda: [], promocionesValidasTienda: []}

test.each([
  ['empty lists', none, [], []],
  ['a coupon with nothing but what is needed', {...none, cuponesValidosTienda: [coupon]}, ['C1'], []],
  ['no list of coupons', {promocionesValidasTienda: []}, undefined, undefined],
  ['coupons that cannot be used', {...none, cuponesValidosTienda: [{cuponId: 'C1'}]}, undefined, undefined],
])('%s in the response: only an empty list says that there are none', async (_, lists, coupons, promotions) => {
  backEnd({validatienda: () => ({status_code: '200', ...lists})})
  const campaigns = await fetchStoreCampaigns('5011')
  expect(campaigns?.cuponesValidosTienda.map(({cuponId}) => cuponId)).toEqual(coupons)
  expect(campaigns?.promocionesValidasTienda).toEqual(promotions)
})
