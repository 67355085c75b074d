import {afterEach, expect, test, vi} from 'vitest'
import {liveServer} from '@test/liveServer'
import {press} from '@test/person'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {FuelCheckout} from '../checkout/FuelCheckout'
import type {FuelSale} from '../checkout/fuelSales'
import {fuelPayment} from '../fuelPayment'
import {startFuelFromPumpCode} from './startFuelFromPumpCode'

afterEach(() => {
  vi.unstubAllGlobals()
  dropUser()
  userDataState.forget()
})

test('scanning a pump that is out of order does not change the checkout of an earlier load', async () => {
  liveServer(() => ({statusCode: '500', error: {userMessage: 'Fuera de servicio'}}))
  showPage()
  userDataState.setPaymentMethods([{code: 'card', kind: 'oneclick', favouriteSince: ''} as never])
  const checkout = new FuelCheckout({kind: 'attended', total: 20_000} as FuelSale, {tip: 500})
  fuelPayment().beginCheckout(checkout)
  const started = startFuelFromPumpCode('16000108')
  await press('Aceptar')
  await started
  expect(fuelPayment().checkout).toBe(checkout)
})
