/*
 * Narrows the catalogue by category, subcategory and search text, and works out which
 * subcategories can be chosen. The functions keep no state, so the caller has to apply the filters
 * that they return.
 */
import {findByName} from '@/values/findByName'
import type {CatalogProduct, LoyaltyCatalog} from './catalogueApi'

export type CatalogFilters = {categories: string[]; subcategories: string[]}

export const noFilters: CatalogFilters = {categories: [], subcategories: []}

/** Returns the subcategories of the chosen categories. */
const offeredBy = (categories: LoyaltyCatalog['categorias'], chosen: string[]) =>
  categories.filter(({nombre}) => chosen.includes(nombre)).flatMap(({subcategorias}) => subcategorias)

/**
 * Lists each subcategory name once, including those that cannot be chosen now. With A offering x
 * and y, B offering y and z, and only B chosen, x is not offered, but y and z are.
 */
export function subcategoriesOf(categories: LoyaltyCatalog['categorias'], chosen: string[]) {
  const offered = new Set(offeredBy(categories, chosen))
  const names = new Set(categories.flatMap(({subcategorias}) => subcategorias))
  return Array.from(names, name => ({name, isOffered: offered.has(name)}))
}

/** Chooses these categories, and drops the subcategories that none of them offers. */
export function withCategories(
  {subcategories}: CatalogFilters,
  categories: string[],
  all: LoyaltyCatalog['categorias'],
): CatalogFilters {
  const offered = offeredBy(all, categories)
  return {categories, subcategories: subcategories.filter(name => offered.includes(name))}
}

/** Returns `true` for every product when nothing is chosen. */
const isAmong = (chosen: string[], name: string | undefined) => !chosen.length || chosen.some(one => one === name)

export function filterProducts(
  products: CatalogProduct[],
  {categories, subcategories}: CatalogFilters,
  query = '',
): CatalogProduct[] {
  // A product must match both kinds of filter, but within one kind any chosen name is enough. A
  // product without a category passes only while no category is chosen.
  return findByName(query, products, ({tituloProducto}) => tituloProducto).filter(
    ({categoriaProducto, subCategoriaProducto}) =>
      isAmong(categories, categoriaProducto) && isAmong(subcategories, subCategoriaProducto),
  )
}
