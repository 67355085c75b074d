import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {fetchCatalogItems, type CatalogProduct, type LoyaltyCatalog} from './catalogueApi'
import {filterProducts, noFilters, type CatalogFilters} from './filters'

export const catalogSortOptions = [
  {label: 'Los más nuevos', key: 'fechaFinDesc'},
  {label: 'Los más antiguos', key: 'fechaFinAsc'},
  {label: 'Puntos de Menor a Mayor', key: 'precioProductoAsc'},
  {label: 'Puntos de Mayor a Menor', key: 'precioProductoDesc'},
] as const

export const newestFirst: string = catalogSortOptions[0].key

/** The chip that shows all products. */
const everything = 'Todos'

/** The state of the points catalogue: its products, their order and the filters. */
export class LoyaltyCatalogController {
  readonly catalogue: Loadable<LoyaltyCatalog>
  /** The applied order. The back end sorts, so it has no effect before the next response. */
  sortKey = newestFirst
  /** The chip that was tapped last. */
  private tappedCategory = everything
  /** The applied filters, which also limit the search. */
  shownFilters: CatalogFilters = noFilters

  constructor() {
    this.catalogue = new Loadable(async () => {
      const askedAt = nextSequenceNumber()
      const latest = await fetchCatalogItems(this.sortKey)
      if (latest?.saldo !== undefined) userDataState.setPoints(latest.saldo, askedAt)
      return latest
    })
    makeAutoObservable(this, {catalogue: false}, {autoBind: true})
  }

  get products(): CatalogProduct[] {
    return this.catalogue.value?.catalogo ?? []
  }

  get categories() {
    return this.catalogue.value?.categorias ?? []
  }

  get categoryNames(): string[] {
    return [...new Set([everything, ...this.categories.map(({nombre}) => nombre)])]
  }

  /** Name of the chosen chip, or `undefined` while the list shows what `shownFilters` match. */
  get selectedCategory(): string | undefined {
    if (this.shownFilters.categories.length) return undefined
    return this.categoryNames.includes(this.tappedCategory) ? this.tappedCategory : everything
  }

  get visibleProducts(): CatalogProduct[] {
    const {selectedCategory: category = everything} = this
    return filterProducts(
      this.products,
      category === everything ? this.shownFilters : {categories: [category], subcategories: []},
    )
  }

  /** Shown above the list until the user chooses a category or another order. */
  get featuredProducts(): CatalogProduct[] {
    const isPlain = this.selectedCategory === everything && !this.isCustomSortActive
    return isPlain ? this.products.filter(({destacado}) => destacado === '1') : []
  }

  get isCustomSortActive() {
    return this.sortKey !== newestFirst
  }

  /** Called by pull to refresh, which also resets the order. */
  refreshNewestFirst() {
    this.sortKey = newestFirst
    return this.catalogue.load()
  }

  selectCategory(name: string) {
    this.tappedCategory = name
    this.shownFilters = noFilters
  }

  /** Loads the products in this order. Until then the former order is shown as outdated. */
  sort(key: string) {
    this.sortKey = key
    this.catalogue.outdate()
    return this.catalogue.load()
  }

  /** An empty choice shows everything. */
  applyFilters(filters: CatalogFilters) {
    this.tappedCategory = everything
    this.shownFilters = filters
  }

  get listTitle() {
    const {categories, subcategories} = this.shownFilters
    return this.selectedCategory ?? [...categories, ...subcategories].join(', ')
  }

  /** Resets category, filters and order for a new visit. */
  reset() {
    // The known products would change their places when they arrive in the default order.
    if (this.isCustomSortActive) this.catalogue.forget()
    this.sortKey = newestFirst
    this.selectCategory(everything)
  }
}

export const loyaltyCatalogue = perUser(() => new LoyaltyCatalogController())
