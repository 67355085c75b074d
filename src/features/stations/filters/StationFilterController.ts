import {makeAutoObservable, runInAction} from 'mobx'
import {log} from '../../../platform/log'

export type FilterOption = {
  id: number
  name: string
  /** Counts on the map. */
  applied: boolean
  /** Is ticked on the page, and counts once the page is applied. */
  selected: boolean
  enabled: boolean
}

/** What the stations' database keeps the options under. */
const kinds = {
  orientation: 'negociosAsociados-orientacion',
  services: 'negociosAsociados-servicios',
  business: 'negociosAsociados-tipo',
  productType: 'negociosAsociados-productos-tipo',
  productPower: 'negociosAsociados-productos-potencia',
  productState: 'negociosAsociados-productos-estado',
} as const

type List = 'general' | keyof typeof kinds

const favourites = 2
const highway = 3
/** Of a product's state: "all" is there without a choice, and only "available" narrows the map. */
const anyState = 1
const available = 2

/** A quick filter of the map has changed the products: some were chosen, or all were let go. */
type FilterEvent = {ids: number[]; applies: boolean; clears: boolean}

const option = (id: number, name: string): FilterOption => ({id, name, applied: false, selected: false, enabled: true})

/** The advanced filters of the stations map. */
export class StationFilterController {
  lists: Record<List, FilterOption[]> = {
    general: [option(favourites, 'Favoritos'), option(highway, 'Carretera')],
    orientation: [],
    services: [],
    business: [],
    productType: [],
    productPower: [],
    productState: [],
  }

  /** `onApplied` lets the map ask for its stations anew. */
  constructor(
    private readOptions: (kind: string) => Promise<FilterOption[]>,
    private onApplied: () => void,
  ) {
    makeAutoObservable<this, 'readOptions' | 'onApplied'>(
      this,
      {readOptions: false, onApplied: false},
      {autoBind: true},
    )
  }

  async load(): Promise<void> {
    await Promise.all(
      Object.entries(kinds).map(async ([list, kind]) => {
        try {
          const options = await this.readOptions(kind)
          runInAction(() => (this.lists[list as List] = options))
        } catch (error) {
          log.error(`[StationFilterController] ${kind}: `, error)
        }
      }),
    )
  }

  get onlyHighway() {
    return this.lists.general.some(({id, applied}) => id === highway && applied)
  }

  get anyFilterApplied() {
    const {productState, ...others} = this.lists
    return (
      productState.some(({id, selected, applied}) => id === available && (selected || applied)) ||
      Object.values(others).some(list => list.some(({applied}) => applied))
    )
  }

  onFilterEvent({ids, applies, clears}: FilterEvent) {
    for (const type of this.lists.productType) {
      if (applies) type.selected = type.applied = ids.includes(type.id)
      else if (clears) Object.assign(type, {applied: false, selected: false, enabled: true})
    }
    this.applySelected()
    const isChosen = this.lists.productState.some(({selected}) => selected)
    for (const state of this.lists.productState) state.applied = isChosen ? state.selected : state.id === anyState
    this.onApplied()
  }

  applySelectedFilters() {
    this.applySelected()
    this.onApplied()
  }

  private applySelected() {
    for (const filter of Object.values(this.lists).flat()) {
      filter.applied = filter.selected
      filter.enabled = true
    }
  }
}
