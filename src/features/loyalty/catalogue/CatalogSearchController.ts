import {makeAutoObservable} from 'mobx'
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

const pauseWhileTyping = 300

/** The search in the points catalogue, made anew for each visit. Without a query it lists everything. */
export class CatalogSearchController {
  text = ''
  private query = ''
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private catalogue: Catalogue) {
    makeAutoObservable<this, 'catalogue' | 'timer'>(this, {catalogue: false, timer: false}, {autoBind: true})
  }

  get state(): CatalogSearchState {
    const {products, shownFilters, hasFailed} = this.catalogue
    if (!products) return hasFailed ? {kind: 'failed'} : {kind: 'loading'}
    const found = filterProducts(products, shownFilters, this.query)
    return this.query && !found.length ? {kind: 'empty', query: this.query} : {kind: 'success', products: found}
  }

  /** Searches as soon as the person pauses. */
  type(text: string) {
    this.text = text
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.search(text.trim()), pauseWhileTyping)
  }

  private search(query: string) {
    this.query = query
  }

  clear() {
    this.stop()
    this.text = ''
    this.query = ''
  }

  stop() {
    clearTimeout(this.timer)
  }
}
