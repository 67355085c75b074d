/*
 * Runs `fetchCatalogItems` against a stubbed back end to pin down which incomplete responses are
 * still accepted. Missing optional fields become `undefined`, a product without a required field
 * is dropped, and a response without one readable product counts as failed.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {fetchCatalogItems} from './catalogueApi'
import {filterProducts, noFilters} from './filters'

afterEach(() => void vi.unstubAllGlobals())

const fetchWith = (data: object) => {
  backEnd({catalogoconsulta: () => data})
  return fetchCatalogItems('fechaFinDesc')
}
const coffee = {
  codigoProducto: 'CAT1',
  versionProducto: 1,
  tituloProducto: 'Café',
  tipoProducto: 'cupon',
  precioProducto: 900,
}

// The second product lacks the required price, so only the first is left. That one has no
// category: it passes while nothing is filtered, but a chosen category excludes it.
test('the catalogue opens without categories, and shows products that only have the data needed to redeem them', async () => {
  const catalogue = await fetchWith({saldo: 1000, catalogo: [coffee, {...coffee, precioProducto: undefined}]})
  const [product, ...others] = catalogue?.catalogo ?? []
  expect(others).toEqual([])
  expect(product).toMatchObject({...coffee, precioReferencialProducto: undefined, listaSitiosIncluidos: undefined})
  expect(filterProducts([product!], noFilters)).toHaveLength(1)
  expect(filterProducts([product!], {...noFilters, categories: ['Combustible']})).toHaveLength(0)
})

test.each([
  ['no list of products', {saldo: 1000, categorias: []}],
  ['products without a price', {saldo: 1000, catalogo: [{...coffee, precioProducto: undefined}]}],
])('a response with %s counts as a failure, and not as an empty catalogue', async (_, data) =>
  expect(await fetchWith(data)).toBeUndefined(),
)
