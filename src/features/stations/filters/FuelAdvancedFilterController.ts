/*
 * Keeps the choice of fuel station filters, with a draft (`selected`) for the open sheet and the
 * applied marks for the map. `load` fills the sections, and `open` resets the draft to what is
 * applied. Changes to the draft pass through `onOptionsChanged`, which completes the choice and
 * searches with it, and the result decides which options stay enabled. Applying commits the draft
 * before the map reloads.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {latestOnly} from '@/values/latest'
import {countFavorites, getAdvancedFilterOptions, type FuelAdvancedFilter, type FuelStationRecord} from '../data'
import {FilterSections, type Mark} from './FilterSections'
import {WorldType} from '@/values/enumerations'

const onlyOwn = 1
const favourites = 2
/**
 * The same number as `onlyOwn`, but in another section. Codes are unique only within their
 * section, so they must be looked up together with it.
 */
const highway = 1

const keys = {
  stationTypes: 'negociosAsociados-tipo',
  orientations: 'negociosAsociados-orientacion',
  services: 'negociosAsociados-servicios',
  agreements: 'negociosAsociados-convenios',
} as const

type Section = 'general' | keyof typeof keys

export class FuelAdvancedFilterController {
  readonly sections = new FilterSections<Section>({
    general: [],
    stationTypes: [],
    orientations: [],
    services: [],
    agreements: [],
  })
  /**
   * Lets `recount` ignore the answer to a search that a newer one has replaced.
   */
  private latest = latestOnly()

  /** `find` returns the stations that match a choice. `onApplied` reloads the map's stations. */
  constructor(
    private find: (filter: FuelAdvancedFilter) => Promise<FuelStationRecord[]>,
    private onApplied: () => Promise<unknown>,
  ) {
    makeAutoObservable<this, 'latest' | 'find' | 'onApplied'>(
      this,
      {sections: false, latest: false, find: false, onApplied: false},
      {autoBind: true},
    )
    this.sections.fill('general', [
      {code: onlyOwn, name: 'Solo Orvel'},
      {code: favourites, name: 'Favoritos'},
    ])
  }

  async load() {
    const sections = Object.entries(keys) as [keyof typeof keys, string][]
    await Promise.all(
      sections.map(async ([section, key]) =>
        this.sections.fill(section, await getAdvancedFilterOptions(WorldType.gasStation, key)),
      ),
    )
  }

  /**
   * Unlike the charging filters, no section here has a default option, so any mark counts.
   */
  get filterEnabled() {
    return this.sections.all.some(({selected, applied}) => selected || applied)
  }

  /** Only stations on a highway have an orientation. */
  get orientationVisible() {
    return this.sections.isOn('stationTypes', highway)
  }

  get appliedCount() {
    return this.sections.all.filter(({applied}) => applied).length
  }

  /**
   * Station type and orientation allow one choice, hence the first code, or `undefined` if there
   * is none. Services and agreements allow several.
   */
  criteria(mark: Mark = 'applied'): FuelAdvancedFilter {
    const {sections} = this
    return {
      onlyOwn: sections.isOn('general', onlyOwn, mark),
      favourites: sections.isOn('general', favourites, mark),
      businessType: sections.codes('stationTypes', mark)[0],
      orientation: sections.codes('orientations', mark)[0],
      services: sections.codes('services', mark),
      agreements: sections.codes('agreements', mark),
    }
  }

  async open() {
    this.sections.restore()
    // Needs the restored draft. Without any choice, counting the favorites replaces the search.
    if (this.filterEnabled) return this.recount()
    const count = await countFavorites(WorldType.gasStation)
    runInAction(() => this.enableFavourites(count > 0))
  }

  toggleGeneral(code: number) {
    this.sections.toggle('general', code)
    return this.onOptionsChanged()
  }

  toggleStationType(code: number) {
    // A second tap on the chosen type deselects it, since `choose` without a code selects nothing.
    this.sections.choose('stationTypes', this.sections.isOn('stationTypes', code) ? undefined : code)
    // An orientation belongs to the previous type, so it goes with every change. Otherwise it
    // could keep filtering while its section is folded away.
    this.sections.choose('orientations')
    return this.onOptionsChanged()
  }

  selectFuelOrientation(code: number) {
    this.sections.choose('orientations', code)
    return this.onOptionsChanged()
  }

  toggle(section: 'services' | 'agreements', code: number) {
    this.sections.toggle(section, code)
    return this.onOptionsChanged()
  }

  /** Any other choice also selects "Solo Orvel", because other companies' stations have no further data. */
  private onOptionsChanged() {
    const isOther = ({code}: {code: number}) => code !== onlyOwn
    const {general, ...others} = this.sections.lists
    // If favorites are selected, this is true and "Solo Orvel" is switched on. Turning "Solo
    // Orvel" off therefore has no effect until the other choices are gone.
    const chosen = [...general.filter(isOther), ...Object.values(others).flat()].some(({selected}) => selected)
    if (chosen) for (const option of general) if (option.code === onlyOwn) option.selected = true
    return this.recount()
  }

  private async recount() {
    // Searches with the draft, so the map's own filter stays as it is until the user applies.
    const found = await this.latest(this.find(this.criteria('selected')))
    if (!found) return
    runInAction(() => {
      // If the stations found offer only services 4 and 6, service 5 is disabled and loses its
      // selection.
      this.sections.enable('services', code => found.some(({services}) => services.some(offer => offer.code === code)))
      this.sections.enable('agreements', code =>
        found.some(({agreements}) => agreements.some(offer => offer.code === code)),
      )
      this.enableFavourites(found.some(({isFavorite}) => isFavorite))
    })
  }

  private enableFavourites(hasSome: boolean) {
    // "Solo Orvel" passes the first test and so stays enabled whatever was found.
    this.sections.enable('general', code => code !== favourites || hasSome)
  }

  async applyFuelAdvancedFilter() {
    this.sections.commit()
    await this.onApplied()
  }

  async clearFuelAdvancedFilter() {
    // Must be read before `clear`, which sets the count to 0. If nothing was applied, the map
    // already shows everything and needs no reload.
    const hadApplied = this.appliedCount > 0
    this.sections.clear()
    void this.recount()
    if (hadApplied) await this.onApplied()
  }

  /** Called when the user wants to see Orvel's stations instead of another company's. */
  async showOwnStations() {
    // Starts from the applied options, so an unfinished draft isn't applied by accident. `choose`
    // then drops favorites, while applied types, services and agreements remain.
    this.sections.restore()
    this.sections.choose('general', onlyOwn)
    await this.applyFuelAdvancedFilter()
  }
}
