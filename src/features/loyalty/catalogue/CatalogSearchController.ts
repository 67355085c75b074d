import {makeAutoObservable} from 'mobx'
import {TextSearch} from '@/design/fields/TextSearch'
import type {CatalogProduct} from './catalogueApi'
import {filterProducts, type CatalogFilters} from './filters'

type Catalogue = {
  readonly products: CatalogProduct[]
  readonly shownFilters: CatalogFilters
}

/** The search in the points catalogue. Each visit has its own. Without a query it lists all products. */
export class CatalogSearchController {
  readonly typed = new TextSearch(text => text, {pauseMs: 300})

  constructor(private catalogue: Catalogue) {
    makeAutoObservable<this, 'catalogue'>(this, {typed: false, catalogue: false})
  }

  get found(): CatalogProduct[] {
    const {products, shownFilters} = this.catalogue
    return filterProducts(products, shownFilters, this.typed.query)
  }
}
