/*
 * Checks that `openCheckout` reports payment methods that can't be loaded with a single alert, and
 * doesn't request them a second time.
 */
import '@test/mocks'
import {expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {StoreCart} from '../cart/StoreCart'
import {readStoreLocation} from '../catalogue/products'
import type {StoreVisit} from '../StoreVisit'
import {openCheckout} from './openCheckout'

vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))

test('a user whose payment methods cannot be loaded reads so after one request', async () => {
  // The first call resolves to false. Any further call would reject with "requested again", so a
  // repeated request can't go unnoticed.
  vi.mocked(fetchPaymentMethods).mockRejectedValue(new Error('requested again')).mockResolvedValueOnce(false)
  // Holds just the parts of a visit that this path reads.
  const visit = {cart: new StoreCart(readStoreLocation({ubicacionId: '60001'})), campaigns: {need: vi.fn()}}
  await openCheckout(visit as unknown as StoreVisit)
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({title: 'Tuvimos un problema de conexión', message: 'Por favor vuelve a intentarlo'}),
  )
})
