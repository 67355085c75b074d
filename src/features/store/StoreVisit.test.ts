import {afterEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import {dropUser} from '@/session/perUser'
import {CartLine} from './cart/CartLine'
import type {Catalogue} from './catalogue/Catalogue'
import {readProduct, readStoreLocation} from './catalogue/products'
import {StoreVisit} from './StoreVisit'

const goods = (nombre: string, precio: number) => readProduct({codigoInterno: nombre, nombre, precio, sku: nombre})

vi.mock('@/design/toast', () => ({OrvelToastController: {tell: vi.fn()}}))
vi.mock('./cart/savedCarts', () => ({
  readSavedCart: async () => [new CartLine(goods('Agua', 900), 2), new CartLine(goods('Kuchen', 1500))],
}))
vi.mock('@/session/payments/payment', () => ({recall: async () => ({kind: 'unsent'})}))

afterEach(() => dropUser())

test('a cart that waited has today’s prices, and who has left something there that is gone hears of it', async () => {
  const catalogue = {pricesOf: async () => new Map([['Agua', 1000]]), withOptions: (product: object) => product}
  const visit = new StoreVisit({
    catalogueId: '1',
    catalogueCode: 'T',
    store: readStoreLocation({ubicacionId: '60001'}),
    catalogue: catalogue as unknown as Catalogue,
  })
  await visit.restoreCart()
  expect(visit.cart.total).toBe(2000)
  const news = 'Sacamos de tu carro lo que ya no está disponible: Kuchen'
  expect(OrvelToastController.tell).toHaveBeenCalledExactlyOnceWith(news, 'info')
})
