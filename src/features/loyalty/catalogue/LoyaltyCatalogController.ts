import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {toggled} from '@/values/toggled'
import {fetchCatalogItems, type CatalogProduct, type LoyaltyCatalog} from './catalogueApi'
import {filterProducts, noFilters, subcategoriesOf, withCategories, type CatalogFilters} from './filters'

export const catalogSortOptions = [
  {label: 'Los más nuevos', key: 'fechaFinDesc'},
  {label: 'Los más antiguos', key: 'fechaFinAsc'},
  {label: 'Puntos de Menor a Mayor', key: 'precioProductoAsc'},
  {label: 'Puntos de Mayor a Menor', key: 'precioProductoDesc'},
] as const

const newestFirst = catalogSortOptions[0].key

/** The state of the points catalogue: its products, their order and the filters. */
export class LoyaltyCatalogController {
  readonly catalogue: Loadable<LoyaltyCatalog>
  /** The order that is chosen in the sheet. The back end sorts, so it has no effect before the next response. */
  sortKey: string = newestFirst
  /** Index of the chosen chip: 0 shows everything, and -1 what `shownFilters` match. */
  selectedCategoryIndex = 0
  /** The choice on the filter page, which may not be applied yet. */
  filters: CatalogFilters = noFilters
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

  private get categories() {
    return this.catalogue.value?.categorias ?? []
  }

  get categoryNames(): string[] {
    return ['Todos', ...this.categories.map(({nombre}) => nombre)]
  }

  get subcategories() {
    return subcategoriesOf(this.categories, this.filters.categories)
  }

  get visibleProducts(): CatalogProduct[] {
    const category = this.selectedCategoryIndex > 0 ? this.categoryNames[this.selectedCategoryIndex] : undefined
    return filterProducts(this.products, category ? {categories: [category], subcategories: []} : this.shownFilters)
  }

  /** Shown above the list until the user chooses a category or another order. */
  get featuredProducts(): CatalogProduct[] {
    const isPlain = this.selectedCategoryIndex === 0 && !this.isCustomSortActive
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

  selectCategory(index: number) {
    this.selectedCategoryIndex = index
    this.shownFilters = noFilters
  }

  selectSortChoice(key: string) {
    this.sortKey = key
  }

  resetSort() {
    this.sortKey = newestFirst
    return this.sort()
  }

  /** Loads the products in the chosen order. Until then the former order is shown as outdated. */
  sort() {
    this.catalogue.outdate()
    return this.catalogue.load()
  }

  toggleCategory(name: string) {
    const chosen = toggled(this.filters.categories, name)
    this.filters = withCategories(this.filters, chosen, this.categories)
  }

  toggleSubcategory(name: string) {
    this.filters = {...this.filters, subcategories: toggled(this.filters.subcategories, name)}
  }

  /** Applies the choice of the filter page. An empty choice shows everything. */
  applyFilters() {
    this.selectedCategoryIndex = this.filters.categories.length ? -1 : 0
    this.shownFilters = this.filters
  }

  get listTitle() {
    const {categories, subcategories} = this.shownFilters
    return this.categoryNames[this.selectedCategoryIndex] ?? [...categories, ...subcategories].join(', ')
  }

  /** Resets category, filters and order for the next visit. */
  leave() {
    this.selectCategory(0)
    this.filters = noFilters
    this.sortKey = newestFirst
    void this.catalogue.load()
  }
}

export const loyaltyCatalogue = perUser(() => new LoyaltyCatalogController())
