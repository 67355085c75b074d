import {observable, runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {CatalogProduct} from './catalogueApi'
import {CatalogSearchController} from './CatalogSearchController'
import {noFilters} from './filters'

const product = (tituloProducto: string) => ({tituloProducto, categoriaProducto: 'A'}) as CatalogProduct

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('the search shows the whole catalogue as soon as there is one; only a query can find nothing', async () => {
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
  void search.typed.type('  té ')
  await vi.advanceTimersByTimeAsync(300)
  expect(search.state).toEqual({kind: 'empty', query: 'té'})
  await search.typed.type('')
  expect(search.state).toMatchObject({products: [{tituloProducto: 'Café latte'}]})
})
