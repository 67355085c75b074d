/*
 * Checks the catalogue search against a fake clock, so the pause after typing passes without real
 * waiting.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {CatalogProduct} from './catalogueApi'
import {CatalogSearchController} from './CatalogSearchController'
import {noFilters} from './filters'

/**
 * The cast lets a product carry just a title and a category.
 */
const product = (tituloProducto: string) => ({tituloProducto, categoriaProducto: 'A'}) as CatalogProduct

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('the search shows the whole catalogue until something is typed, with or without its accents', async () => {
  const search = new CatalogSearchController({products: [product('Café latte')], shownFilters: noFilters})
  void search.typed.type('  té verde ')
  // 300 is the pause set in the controller; the outer spaces are gone from the query afterwards.
  await vi.advanceTimersByTimeAsync(300)
  expect([search.typed.query, search.found]).toEqual(['té verde', []])
  void search.typed.type('CAFE')
  await vi.advanceTimersByTimeAsync(300)
  expect(search.found).toHaveLength(1)
  // The clock is not advanced here, so clearing must take effect without the pause.
  await search.typed.type('')
  expect(search.found).toMatchObject([{tituloProducto: 'Café latte'}])
})
