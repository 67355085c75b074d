import {makeAutoObservable} from 'mobx'
import {TextSearch} from '../../../design/fields/TextSearch'
import type {CatalogProduct} from './catalogueApi'
import {filterProducts, type CatalogFilters} from './filters'

type CatalogSearchState =
  | {kind: 'loading'}
  | {kind: 'failed'}
  | {kind: 'success'; products: CatalogProduct[]}
  /** Something was searched for, and nothing is like it. */
  | {kind: 'empty'; query: string}

type Catalogue = {
  /** Nothing before the catalogue has been loaded. */
  readonly products: CatalogProduct[] | undefined
  readonly hasFailed: boolean
  /** Those that have been applied. */
  readonly shownFilters: CatalogFilters
}

/** The search in the points catalogue, made anew for each visit. Without a query it lists everything. */
export class CatalogSearchController {
  readonly typed = new TextSearch(text => text, {pauseMs: 300})

  constructor(private catalogue: Catalogue) {
    makeAutoObservable<this, 'catalogue'>(this, {typed: false, catalogue: false})
  }

  get state(): CatalogSearchState {
    const {products, shownFilters, hasFailed} = this.catalogue
    if (!products) return hasFailed ? {kind: 'failed'} : {kind: 'loading'}
    const {query} = this.typed
    const found = filterProducts(products, shownFilters, query)
    return query && !found.length ? {kind: 'empty', query} : {kind: 'success', products: found}
  }
}
