import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '../../../session/appState'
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
  await store.open()
})
afterEach(() => userDataState.forget())

test('the balance of the catalogue is the one that every screen shows', () => {
  expect(userDataState.current.saldoPuntosOrvel).toBe(700)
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

test('a subcategory counts only under a chosen category, and goes with its last one; marks count once they are applied', () => {
  const offered = () => store.subcategories.filter(({isOffered}) => isOffered).map(({name}) => name)
  expect(offered()).toEqual([])
  store.toggleCategory('A')
  store.toggleCategory('B')
  expect(offered()).toEqual(['x', 'y', 'z'])
  store.toggleSubcategory('y')
  store.toggleCategory('A')
  const search = new CatalogSearchController(store)
  expect(search.state).toMatchObject({products: {length: 4}})
  store.applyFilters()
  expect(shown()).toBe('3')
  expect(search.state).toMatchObject({products: {length: 1}})
  store.toggleCategory('B')
  expect(store.filters).toEqual({categories: [], subcategories: []})
  store.applyFilters()
  expect(shown()).toBe('1234')
})

test('the answer in an earlier order is not shown; a failure keeps what is shown', async () => {
  const answers: ((value: typeof catalogue | undefined) => void)[] = []
  fetched.mockImplementation(() => new Promise(settle => answers.push(settle)))
  const loads = [store.load(), store.load()]
  answers[0]!(catalogue)
  await loads[0]
  expect(store.isLoading).toBe(true)
  answers[1]!({...catalogue, catalogo: [catalogue.catalogo[3]!]})
  await loads[1]
  expect(shown()).toBe('4')
  expect(store.isLoading).toBe(false)

  fetched.mockResolvedValue(undefined)
  await store.load()
  expect(shown()).toBe('4')
  fetched.mockResolvedValue(catalogue)
  await store.open()
  expect(shown()).toBe('1234')
})
