import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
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

/** What points can be spent on, and how the person looks at it. */
export class LoyaltyCatalogController {
  readonly catalogue: Loadable<LoyaltyCatalog>
  /** Marked in the sheet; it counts with the next answer, since the back end sorts. */
  sortKey: string = newestFirst
  /** Of the chips; the first one stands for everything, and none for what the filters leave. */
  selectedCategoryIndex = 0
  /** Marked on the filter's page. */
  filters: CatalogFilters = noFilters
  /** In force, here and in the search, since they were applied. */
  shownFilters: CatalogFilters = noFilters

  constructor() {
    this.catalogue = new Loadable(async () => {
      const latest = await fetchCatalogItems(this.sortKey)
      if (latest) userDataState.setPoints(latest.saldo)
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

  /** Stand above everything else, as long as the person has not chosen what to see. */
  get featuredProducts(): CatalogProduct[] {
    const isPlain = this.selectedCategoryIndex === 0 && !this.isCustomSortActive
    return isPlain ? this.products.filter(({destacado}) => destacado === '1') : []
  }

  get isCustomSortActive() {
    return this.sortKey !== newestFirst
  }

  /** Whoever pulls the list down wants to see what is new. */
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

  /** What is there stands in the former order until the answer comes. */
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

  /** Without a choice they show everything again. */
  applyFilters() {
    this.selectedCategoryIndex = this.filters.categories.length ? -1 : 0
    this.shownFilters = this.filters
  }

  get listTitle() {
    const {categories, subcategories} = this.shownFilters
    return this.categoryNames[this.selectedCategoryIndex] ?? [...categories, ...subcategories].join(', ')
  }

  /** The next visit begins with everything, newest first. */
  leave() {
    this.selectCategory(0)
    this.filters = noFilters
    this.sortKey = newestFirst
    void this.catalogue.load()
  }
}

export const loyaltyCatalogue = perUser(() => new LoyaltyCatalogController())
