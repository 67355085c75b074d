/*
 * Holds two quick choices for the station lists: the sort order and the fuel whose prices are
 * shown. Both start with a built-in default, so they work before `load` and when nothing is
 * stored. A new choice changes the state first and is then saved for its world.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {
  getQuickFilterOptions,
  getQuickFilterSortPreference,
  getSortOptions,
  saveQuickFilterSortPreference,
  type StationOption,
} from '../data'
import {nearness} from '../data/ordering'
import {WorldType} from '@/values/enumerations'

/** The sort order of a world's list. */
export class SortSelectorController {
  options = [nearness]
  chosen = nearness

  constructor(private worldCode: number) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  async load() {
    const [options, {sort}] = await Promise.all([
      getSortOptions(this.worldCode),
      getQuickFilterSortPreference(this.worldCode),
    ])
    runInAction(() => {
      // An empty answer keeps the default option, so the selector is never empty.
      if (options.length) this.options = options
      // `||` also replaces an empty name with the default.
      this.chosen = sort || nearness
    })
  }

  get isNearness() {
    return this.chosen === nearness
  }

  select(name: string) {
    this.chosen = name
    return saveQuickFilterSortPreference(this.worldCode, {sort: name})
  }
}

const usualFuel: StationOption = {code: 1, name: 'Gasolina 93'}

/** The fuel whose prices the list shows. */
export class FuelTypesSelectorController {
  options = [usualFuel]
  private stored = usualFuel.code

  constructor(private onChosen: () => Promise<unknown>) {
    makeAutoObservable<this, 'onChosen'>(this, {onChosen: false}, {autoBind: true})
  }

  async load() {
    const [options, {products}] = await Promise.all([
      getQuickFilterOptions(WorldType.gasStation),
      getQuickFilterSortPreference(WorldType.gasStation),
    ])
    runInAction(() => {
      if (options.length) this.options = options
      // Only the first stored product counts, because one fuel is chosen at a time.
      this.stored = products[0] ?? usualFuel.code
    })
  }

  /** The stored fuel, or the usual one if it is no longer sold. */
  get chosen(): StationOption {
    return this.options.find(({code}) => code === this.stored) ?? usualFuel
  }

  get code() {
    return this.chosen.code
  }

  get isUsual() {
    // Compares codes, because a loaded option is a different object from `usualFuel`.
    return this.chosen.code === usualFuel.code
  }

  async selectFuelType(code: number) {
    this.stored = code
    // Saved before `onChosen`, so whatever reloads there finds the new fuel stored.
    await saveQuickFilterSortPreference(WorldType.gasStation, {products: [code]})
    await this.onChosen()
  }
}
