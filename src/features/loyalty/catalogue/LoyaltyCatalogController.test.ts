import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {fetchCatalogItems, type CatalogProduct} from './catalogueApi'
import {CatalogSearchController} from './CatalogSearchController'
import {LoyaltyCatalogController} from './LoyaltyCatalogController'

vi.mock('./catalogueApi', () => ({fetchCatalogItems: vi.fn()}))
const fetched = vi.mocked(fetchCatalogItems)

const product = (codigoProducto: string, categoriaProducto: string, subCategoriaProducto: string) =>
  ({codigoProducto, categoriaProducto, subCategoriaProducto, tituloProducto: '', destacado: '1'}) as CatalogProduct
const catalogue = {
  saldo: 700,
  catalogo: [product('1', 'A', 'x'), product('2', 'A', 'y'), product('3', 'B', 'y'), product('4', 'B', 'z')],
  categorias: [
    {nombre: 'A', subcategorias: ['x', 'y']},
    {nombre: 'B', subcategorias: ['y', 'z']},
  ],
}

let store: LoyaltyCatalogController
const shown = () => store.visibleProducts.map(({codigoProducto}) => codigoProducto).join('')

beforeEach(async () => {
  fetched.mockReset().mockResolvedValue(catalogue)
  store = new LoyaltyCatalogController()
  await store.catalogue.load()
})
afterEach(() => userDataState.forget())

test('all screens show the balance of the catalogue; a response without it leaves the known one', async () => {
  expect(userDataState.current.saldoPuntosOrvel).toBe(700)
  fetched.mockResolvedValueOnce({...catalogue, saldo: undefined})
  await store.catalogue.load()
  expect(userDataState.current.saldoPuntosOrvel).toBe(700)
})

test('points from before an exchange do not come back with a late response', async () => {
  let answer!: (late: typeof catalogue) => void
  fetched.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const before = store.catalogue.load()
  fetched.mockResolvedValueOnce({...catalogue, saldo: 100})
  await store.catalogue.load()
  answer(catalogue)
  await before
  expect(userDataState.current.saldoPuntosOrvel).toBe(100)
})

test.each([
  [0, '1234'],
  [2, '34'],
  [7, '1234'],
])('the category at %i shows %s', (index, products) => {
  store.selectCategory(index)
  expect(shown()).toBe(products)
  expect(store.featuredProducts).toHaveLength(index === 0 ? 4 : 0)
})

test('only subcategories of the chosen categories are offered, and filters have no effect before they are applied', () => {
  const offered = () => store.subcategories.filter(({isOffered}) => isOffered).map(({name}) => name)
  expect(offered()).toEqual([])
  store.toggleCategory('A')
  store.toggleCategory('B')
  expect(offered()).toEqual(['x', 'y', 'z'])
  store.toggleSubcategory('y')
  store.toggleCategory('A')
  const search = new CatalogSearchController(store)
  expect(search.found).toHaveLength(4)
  store.applyFilters()
  expect([store.listTitle, shown()]).toEqual(['B, y', '3'])
  expect(search.found).toHaveLength(1)
  store.toggleCategory('B')
  expect(store.filters).toEqual({categories: [], subcategories: []})
  store.applyFilters()
  expect(shown()).toBe('1234')
})

test('until the products arrive in the new order, the former order is shown as outdated', async () => {
  fetched.mockResolvedValueOnce(undefined)
  store.selectSortChoice('precioProductoAsc')
  await store.sort()
  expect(fetched).toHaveBeenLastCalledWith('precioProductoAsc')
  expect([shown(), store.catalogue.hasFailed]).toEqual(['1234', true])
  fetched.mockResolvedValueOnce({...catalogue, catalogo: [...catalogue.catalogo].reverse()})
  await store.sort()
  expect([shown(), store.catalogue.hasFailed]).toEqual(['4321', false])
})
