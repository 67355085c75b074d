import {observable, runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {CatalogProduct} from './catalogueApi'
import {CatalogSearchController} from './CatalogSearchController'
import {noFilters} from './filters'

const product = (tituloProducto: string) => ({tituloProducto, categoriaProducto: 'A'}) as CatalogProduct

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('the search shows the whole catalogue as soon as there is one; only a query can find nothing', () => {
  const catalogue = observable({
    products: undefined as CatalogProduct[] | undefined,
    hasFailed: false,
    shownFilters: noFilters,
  })
  const search = new CatalogSearchController(catalogue)
  expect(search.state.kind).toBe('loading')
  runInAction(() => (catalogue.hasFailed = true))
  expect(search.state.kind).toBe('failed')
  runInAction(() => (catalogue.products = []))
  expect(search.state).toEqual({kind: 'success', products: []})
  runInAction(() => (catalogue.products = [product('Café latte')]))
  search.type('  té ')
  vi.runAllTimers()
  expect(search.state).toEqual({kind: 'empty', query: 'té'})
  search.clear()
  expect(search.state).toMatchObject({products: [{tituloProducto: 'Café latte'}]})
})

test('only what was typed last is searched for, once the person pauses', () => {
  const catalogue = {products: [product('Café'), product('Cafetera')], hasFailed: false, shownFilters: noFilters}
  const search = new CatalogSearchController(catalogue)
  const found = () => 'products' in search.state && search.state.products.length
  search.type('cafe')
  vi.advanceTimersByTime(200)
  search.type(' CAFET')
  vi.advanceTimersByTime(299)
  expect(found()).toBe(2)
  vi.advanceTimersByTime(1)
  expect(found()).toBe(1)
})
