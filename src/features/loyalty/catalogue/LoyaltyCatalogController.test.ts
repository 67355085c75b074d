/*
 * Checks the catalogue store against a mocked request, so that a test decides what the back end
 * answers and when. Before each test a fresh store loads the same four products. Afterwards the
 * shared user data is forgotten, because the store writes the points there and the next test would
 * otherwise start with them. The assertions mostly read getters, which compute the list, the title
 * and the chosen chip from the last response, the tapped chip and the filters.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {fetchCatalogItems, type CatalogProduct} from './catalogueApi'
import {CatalogSearchController} from './CatalogSearchController'
import {noFilters, subcategoriesOf, withCategories} from './filters'
import {LoyaltyCatalogController} from './LoyaltyCatalogController'

vi.mock('./catalogueApi', () => ({fetchCatalogItems: vi.fn()}))
const fetched = vi.mocked(fetchCatalogItems)

const product = (codigoProducto: string, categoriaProducto: string, subCategoriaProducto: string) =>
  ({codigoProducto, categoriaProducto, subCategoriaProducto, tituloProducto: '', destacado: '1'}) as CatalogProduct
/**
 * The subcategory `y` belongs to both categories, so a filter on `y` alone would match products 2
 * and 3. This lets the tests notice when the category is ignored.
 */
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
  // The first load is asked for first but answered last. Its 700 points reach `setPoints` after
  // the 100 of the later request, and must lose because their sequence number is older.
  let answer!: (late: typeof catalogue) => void
  fetched.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const before = store.catalogue.load()
  fetched.mockResolvedValueOnce({...catalogue, saldo: 100})
  await store.catalogue.load()
  answer(catalogue)
  await before
  expect(userDataState.current.saldoPuntosOrvel).toBe(100)
})

// `Gone` is in no response, so `selectedCategory` falls back to the chip for all products, and the
// four featured ones show with it.
test.each([
  ['Todos', '1234'],
  ['B', '34'],
  ['Gone', '1234'],
])('the category %s shows %s', (name, products) => {
  store.selectCategory(name)
  expect(shown()).toBe(products)
  expect(store.featuredProducts).toHaveLength(name === 'B' ? 0 : 4)
})

test('the chosen category stays when the back end puts a new one before it', async () => {
  store.selectCategory('B')
  fetched.mockResolvedValueOnce({
    ...catalogue,
    categorias: [{nombre: 'New', subcategorias: []}, ...catalogue.categorias],
  })
  await store.catalogue.load()
  expect([store.selectedCategory, store.listTitle, shown()]).toEqual(['B', 'B', '34'])
})

test('only subcategories of the chosen categories are offered', () => {
  const {categorias} = catalogue
  const offeredBy = (...chosen: string[]) =>
    subcategoriesOf(categorias, chosen).flatMap(({name, isOffered}) => (isOffered ? name : []))
  expect([offeredBy(), offeredBy('A', 'B'), offeredBy('B')]).toEqual([[], ['x', 'y', 'z'], ['y', 'z']])
  const both = {categories: ['A', 'B'], subcategories: ['x', 'y']}
  // `x` is offered by A alone and goes with it, while `y` stays because B offers it too.
  expect(withCategories(both, ['B'], categorias)).toEqual({categories: ['B'], subcategories: ['y']})
  expect(withCategories(both, [], categorias)).toEqual(noFilters)
})

test('the list and the search show what the filters match, until the user chooses a category', () => {
  const search = new CatalogSearchController(store)
  store.applyFilters({categories: ['B'], subcategories: ['y']})
  // Product 2 also has `y` but belongs to A, so only product 3 passes both filters.
  expect([store.selectedCategory, store.listTitle, shown(), search.found.length]).toEqual([undefined, 'B, y', '3', 1])
  store.selectCategory('A')
  expect([store.shownFilters, shown(), search.found.length]).toEqual([noFilters, '12', 4])
  store.applyFilters(noFilters)
  expect([store.selectedCategory, shown()]).toEqual(['Todos', '1234'])
})

test('until the products arrive in the new order, the former order is shown as outdated', async () => {
  // An `undefined` answer counts as a failed load, which keeps the old products although `sortKey`
  // has already changed.
  fetched.mockResolvedValueOnce(undefined)
  await store.sort('precioProductoAsc')
  expect(fetched).toHaveBeenLastCalledWith('precioProductoAsc')
  expect([shown(), store.catalogue.hasFailed]).toEqual(['1234', true])
  fetched.mockResolvedValueOnce({...catalogue, catalogo: [...catalogue.catalogo].reverse()})
  await store.sort('precioProductoAsc')
  expect([shown(), store.catalogue.hasFailed]).toEqual(['4321', false])
})
