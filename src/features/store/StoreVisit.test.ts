import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import {tellPaidOtherwise, tellSaleEnd} from '@/session/payments/paymentMessages'
import {recall} from '@/session/payments/recall'
import {dropUser} from '@/session/perUser'
import {CartLine} from './cart/CartLine'
import type {Catalogue} from './catalogue/Catalogue'
import {readProduct, readStoreLocation} from './catalogue/products'
import {checkUnpaid} from './checkout/findPayment'
import {fetchStoreCampaigns, queryOrder, type StoreCampaigns} from './storeApi'
import {StoreVisit} from './StoreVisit'

const goods = (nombre: string, precio: number) => readProduct({codigoInterno: nombre, nombre, precio, sku: nombre})

vi.mock('@/design/toast', () => ({OrvelToastController: {tell: vi.fn()}}))
const saved: {lines: CartLine[]} = vi.hoisted(() => ({lines: []}))
vi.mock('./cart/savedCarts', () => ({
  readSavedCart: async () => ({lines: saved.lines, orderIds: ['P1'], preparation: 'Llevar', campaigns: {coupon: 'C1'}}),
  deleteCart: async () => {},
  saveCart: async (_: string, {lines}: {lines: CartLine[]}) => void (saved.lines = [...lines]),
}))
vi.mock('./storeApi', () => ({
  fetchStoreCampaigns: vi.fn(),
  queryOrder: vi.fn(async () => ({kind: 'refused', code: '404'})),
}))
vi.mock('@/session/payments/recall', () => ({recall: vi.fn(async () => ({kind: 'none'}))}))

beforeEach(() => {
  saved.lines = [new CartLine(goods('Agua', 900), 2), new CartLine(goods('Kuchen', 1500))]
})
afterEach(() => {
  dropUser()
  vi.clearAllMocks()
})

function enterStore() {
  const prices = new Map([
    ['Agua', 1000],
    ['Pan', 500],
  ])
  const catalogue = {pricesOf: async () => prices, withOptions: (product: object) => product}
  return new StoreVisit({
    catalogueId: '1',
    catalogueCode: 'T',
    store: readStoreLocation({ubicacionId: '60001'}),
    catalogue: catalogue as unknown as Catalogue,
  })
}

test('a restored cart has today’s prices and the earlier choices, and the user reads which products are gone', async () => {
  const visit = enterStore()
  await visit.restoreCart()
  expect(visit.cart).toMatchObject({total: 2000, preparation: 'Llevar', campaigns: {coupon: 'C1'}})
  const news = 'Sacamos de tu carro lo que ya no está disponible: Kuchen'
  await enterStore().restoreCart()
  expect(OrvelToastController.tell).toHaveBeenCalledExactlyOnceWith(news, 'info')
})

test.each([
  ['unpaid, the cart that waited comes back beside what was taken meanwhile', 'none', 'TERMINADO_NOK', 2500],
  ['paid, only what was taken meanwhile is left', 'paid', '', 500],
  ['paid and seen in another place, the same happens without a message', 'none', 'TERMINADO_OK', 500],
] as const)('when an earlier order turns out to be %s', async (_, kind, estado, total) => {
  const visit = enterStore()
  vi.mocked(queryOrder).mockResolvedValueOnce({kind: 'answer', data: {estado}})
  vi.mocked(recall).mockImplementationOnce(async () => {
    visit.cart.add(new CartLine(goods('Pan', 500)))
    await vi.waitFor(() => expect(saved.lines).toHaveLength(1))
    return {kind, words: '$900, 1 Agua'} as Awaited<ReturnType<typeof recall>>
  })
  await visit.restoreCart()
  expect(visit.cart.total).toBe(total)
  expect(saved.lines).toEqual(visit.cart.lines)
  expect(vi.mocked(tellSaleEnd).mock.calls).toEqual(kind === 'paid' ? [['$900, 1 Agua', true]] : [])
})

test.each([
  ['seen in the history', {kind: 'none'}, [[undefined]], []],
  ['not seen yet', {kind: 'paid', words: '$500, 1 Pan'}, [], [['$500, 1 Pan', true]]],
])('the cart of an open store can’t be paid again after its payment was %s', async (_, earlier, otherwise, sale) => {
  const visit = enterStore()
  visit.cart.add(new CartLine(goods('Pan', 500)))
  expect(await checkUnpaid(visit)).toBe(true)
  expect(recall).not.toHaveBeenCalled()
  visit.cart.rememberOrder()
  expect(await checkUnpaid(visit)).toBe(true)
  vi.mocked(recall).mockResolvedValueOnce(earlier as Awaited<ReturnType<typeof recall>>)
  vi.mocked(queryOrder).mockResolvedValueOnce({kind: 'answer', data: {estado: 'TERMINADO_OK'}})
  expect(await checkUnpaid(visit)).toBe(false)
  expect(visit.cart.lines).toEqual([])
  expect([vi.mocked(tellPaidOtherwise).mock.calls, vi.mocked(tellSaleEnd).mock.calls]).toEqual([otherwise, sale])
})

test('a coupon and a promotion wait side by side, each until the cart contains a product of all its groups', async () => {
  const visit = enterStore()
  vi.mocked(fetchStoreCampaigns).mockResolvedValue({
    cuponesValidosTienda: [{cuponId: 'C1', productos: [['Té', 'Café']]}],
    promocionesValidasTienda: [{codigoPromocion: 'P1', productos: [['Café'], ['Medialuna']]}],
  } as StoreCampaigns)
  await visit.campaigns.load()
  const [coffee, roll] = [new CartLine(goods('Café', 1800)), new CartLine(goods('Medialuna', 990))]
  visit.cart.redeem('promotion', 'P1')
  visit.cart.add(coffee)
  expect(visit.redeeming).toBeUndefined()
  visit.cart.add(roll)
  expect(visit.redeeming).toMatchObject({codigoPromocion: 'P1'})
  visit.cart.redeem('coupon', 'C1')
  expect(visit.redeeming).toMatchObject({cuponId: 'C1'})
  visit.cart.redeem('coupon')
  expect(visit.redeeming).toMatchObject({codigoPromocion: 'P1'})
})
