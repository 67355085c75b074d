import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {userDataState} from '../../../session/appState'
import {perUser} from '../../../session/perUser'
import {latestOnly} from '../../../values/latest'
import {toggled} from '../../../values/toggled'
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
  private catalogue: LoyaltyCatalog | undefined = undefined
  /** The last answer did not come: what is shown may be old. */
  hasFailed = false
  isLoading = false
  /** Marked in the sheet; it counts with the next answer, since the back end sorts. */
  sortKey: string = newestFirst
  /** Of the chips; the first one stands for everything, and none for what the filters leave. */
  selectedCategoryIndex = 0
  /** Marked on the filter's page. */
  filters: CatalogFilters = noFilters
  /** In force, here and in the search, since they were applied. */
  shownFilters: CatalogFilters = noFilters
  private latest = latestOnly()

  constructor() {
    // Only ever replaced as a whole.
    makeAutoObservable<this, 'catalogue' | 'latest'>(this, {catalogue: observableRef, latest: false}, {autoBind: true})
  }

  get products(): CatalogProduct[] | undefined {
    return this.catalogue?.catalogo
  }

  get categoryNames(): string[] {
    return ['Todos', ...(this.catalogue?.categorias ?? []).map(({nombre}) => nombre)]
  }

  get subcategories() {
    return subcategoriesOf(this.catalogue?.categorias ?? [], this.filters.categories)
  }

  get visibleProducts(): CatalogProduct[] {
    const products = this.products ?? []
    const category = this.selectedCategoryIndex > 0 ? this.categoryNames[this.selectedCategoryIndex] : undefined
    return filterProducts(products, category ? {categories: [category], subcategories: []} : this.shownFilters)
  }

  /** Stand above everything else, as long as the person has not chosen what to see. */
  get featuredProducts(): CatalogProduct[] {
    const isPlain = this.selectedCategoryIndex === 0 && !this.isCustomSortActive
    return isPlain ? (this.products ?? []).filter(({destacado}) => destacado === '1') : []
  }

  get isCustomSortActive() {
    return this.sortKey !== newestFirst
  }

  /** The person comes to the catalogue: what is known of it will do. */
  async open() {
    if (!this.catalogue || this.hasFailed) await this.load()
  }

  async load() {
    this.isLoading = true
    await this.refresh()
  }

  /** The list stays to be seen. Nobody hears of a failure who has not asked for it. Gives the points that are left. */
  async refresh({tellsFailure = true} = {}): Promise<number | undefined> {
    const answer = await this.latest(fetchCatalogItems(this.sortKey, tellsFailure).then(catalogue => ({catalogue})))
    if (!answer) return undefined
    runInAction(() => {
      this.isLoading = false
      this.hasFailed = !answer.catalogue
      if (!answer.catalogue) return
      this.catalogue = answer.catalogue
      userDataState.setPoints(answer.catalogue.saldo)
    })
    return answer.catalogue?.saldo
  }

  /** Whoever pulls the list down wants to see what is new. */
  refreshNewestFirst() {
    this.sortKey = newestFirst
    return this.refresh()
  }

  selectCategory(index: number) {
    this.selectedCategoryIndex = index
    this.shownFilters = noFilters
  }

  selectSortChoice(key: string) {
    this.sortKey = key
  }

  async resetSort() {
    this.sortKey = newestFirst
    await this.load()
  }

  toggleCategory(name: string) {
    const chosen = toggled(this.filters.categories, name)
    this.filters = withCategories(this.filters, chosen, this.catalogue?.categorias ?? [])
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
    return this.categoryNames[this.selectedCategoryIndex] ?? this.shownFilters.categories.join(', ')
  }

  /** The next visit begins with everything, newest first. */
  async leave() {
    this.selectCategory(0)
    this.filters = noFilters
    this.sortKey = newestFirst
    await this.refresh({tellsFailure: false})
  }
}

export const loyaltyCatalogue = perUser(() => new LoyaltyCatalogController())
