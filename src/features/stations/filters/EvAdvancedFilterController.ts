/*
 * Keeps the choice of charging station filters in two stages: `selected` is the draft in an open
 * sheet, `applied` is what the map uses. `load` fills the sections, and `open` copies the applied
 * marks into the draft. Each change in the main sheet then searches with the draft, and the result
 * decides which options stay enabled. Applying commits the draft, stores the connector types and
 * reloads the map, in that order.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {latestOnly} from '@/values/latest'
import {
  countFavorites,
  getAdvancedFilterOptions,
  getQuickFilterOptions,
  getQuickFilterSortPreference,
  saveQuickFilterSortPreference,
  type ElectroAdvancedFilter,
  type ElectroStationRecord,
} from '../data'
import {FilterSections, type FilterOption, type Mark} from './FilterSections'
import {WorldType} from '@/values/enumerations'

const favourites = 2
const highway = 3
/** Options of the connectors' state. "All" is the default, and only "available" filters. */
const anyState = 1
const available = 2
/** Location option for service stations. Only these lie on a highway or have services. */
const atStations = 1

const world = WorldType.electromobility

const keys = {
  orientation: 'negociosAsociados-orientacion',
  services: 'negociosAsociados-servicios',
  power: 'negociosAsociados-productos-potencia',
  availability: 'negociosAsociados-productos-estado',
  location: 'negociosAsociados-tipo',
} as const

type Section = 'general' | 'connectors' | keyof typeof keys

/**
 * The filters for charging stations. Connector types can also be chosen in a separate sheet: both show the same choice,
 * which is stored.
 */
export class EvAdvancedFilterController {
  readonly sections = new FilterSections<Section>({
    general: [],
    orientation: [],
    services: [],
    power: [],
    connectors: [],
    availability: [],
    location: [],
  })
  /**
   * Shared by all searches of this controller, so that a slow answer to an earlier choice doesn't
   * overwrite the result of a later one.
   */
  private latest = latestOnly()

  /** `find` returns the stations that match a choice. `onApplied` reloads the map's stations. */
  constructor(
    private find: (filter: ElectroAdvancedFilter) => Promise<ElectroStationRecord[]>,
    private onApplied: () => Promise<unknown>,
  ) {
    // `autoBind` lets the sheets pass methods such as `clearEvAdvancedFilter` as handlers without
    // losing `this`.
    makeAutoObservable<this, 'latest' | 'find' | 'onApplied'>(
      this,
      {sections: false, latest: false, find: false, onApplied: false},
      {autoBind: true},
    )
    this.sections.fill('general', [
      {code: favourites, name: 'Favoritos'},
      {code: highway, name: 'Carretera'},
    ])
  }

  async load() {
    const sections = Object.entries(keys) as [keyof typeof keys, string][]
    await Promise.all(
      sections.map(async ([section, key]) => this.sections.fill(section, await getAdvancedFilterOptions(world, key))),
    )
    // Connector types come from the quick filter's options, not from `keys`, and their stored
    // choice is marked as applied. `selected` stays untouched here, because `restore` copies it
    // when a sheet opens.
    const types = await getQuickFilterOptions(world)
    const {products} = await getQuickFilterSortPreference(world)
    runInAction(() => {
      this.sections.fill('connectors', types)
      for (const type of this.sections.lists.connectors) type.applied = products.includes(type.code)
    })
  }

  /**
   * The state "all" is left out, because `restore` selects it by default. Otherwise a sheet
   * without any choice would count as filtered.
   */
  private any(isMarked: (option: FilterOption) => boolean) {
    const {availability, ...others} = this.sections.lists
    return (
      availability.some(option => option.code === available && isMarked(option)) ||
      Object.values(others).flat().some(isMarked)
    )
  }

  get anyOptionApplied() {
    return this.any(({applied}) => applied)
  }

  /**
   * Includes applied options, so a draft in which everything was deselected can still be applied
   * or cleared.
   */
  get filterEnabled() {
    return this.any(({selected, applied}) => selected || applied)
  }

  get orientationVisible() {
    return this.sections.isOn('general', highway)
  }

  /**
   * Highway, two powers and "available" give 3 + 1 = 4. With "all" instead of "available" the
   * result is 3.
   */
  get appliedCount() {
    const {availability, ...others} = this.sections.lists
    const isCounted = availability.some(({code, applied}) => code === available && applied)
    return (
      Object.values(others)
        .flat()
        .filter(({applied}) => applied).length + Number(isCounted)
    )
  }

  get connectorCodes() {
    return this.sections.codes('connectors', 'applied')
  }

  /**
   * The map's filter uses the applied marks, `recount` passes "selected" to try out the draft.
   * Only one orientation can be chosen, so the first code is enough, and it is `undefined` without
   * a choice.
   */
  criteria(mark: Mark = 'applied'): ElectroAdvancedFilter {
    const {sections} = this
    return {
      highway: sections.isOn('general', highway, mark),
      favourites: sections.isOn('general', favourites, mark),
      orientation: sections.codes('orientation', mark)[0],
      services: sections.codes('services', mark),
      businessTypes: sections.codes('location', mark),
      powers: sections.codes('power', mark),
      connectorTypes: sections.codes('connectors', mark),
      anyStatus: !sections.isOn('availability', available, mark),
    }
  }

  /**
   * `restore` must come first, because `filterEnabled` and the search read the draft. Without any
   * filter no search is needed: the number of favorites alone decides whether their switch is
   * enabled.
   */
  async open() {
    this.restore()
    if (this.filterEnabled) {
      await this.recount()
      // `restore` has enabled all locations, and `recount` leaves them alone when the highway is
      // on without services. So the limit is set again here.
      if (this.orientationVisible || this.hasServices) this.holdLocation()
      return
    }
    const count = await countFavorites(world)
    runInAction(() => this.enableFavourites(count > 0))
  }

  restore() {
    this.sections.restore()
    if (!this.sections.codes('availability', 'selected').length) this.sections.choose('availability', anyState)
  }

  private get hasServices() {
    return this.sections.codes('services', 'selected').length > 0
  }

  onFirstSectionSwitch(code: number) {
    // Read before the toggle, which changes `orientationVisible`. It is true only when this tap
    // turns the highway on, not when it turns it off or switches favorites.
    const highwayJustOn = code === highway && !this.orientationVisible
    this.sections.toggle('general', code)
    // Without the highway the orientations are hidden, so a hidden choice must not go on
    // filtering.
    if (!this.orientationVisible) this.sections.choose('orientation')
    this.constrainLocationOptions(highwayJustOn)
    return this.recount()
  }

  selectSingleOption(section: 'orientation' | 'availability' | 'location', code: number) {
    this.sections.choose(section, code)
    return this.recount()
  }

  toggleOption(section: 'services' | 'power' | 'connectors', code: number) {
    this.sections.toggle(section, code)
    if (section === 'services') this.constrainLocationOptions()
    return this.recount()
  }

  private constrainLocationOptions(highwayJustOn = false) {
    // Three cases: a chosen service or a highway just turned on forces service stations; no
    // service and no highway frees all locations; a highway that was already on changes nothing.
    if (this.hasServices || highwayJustOn) {
      this.sections.choose('location', atStations)
      this.holdLocation()
    } else if (!this.orientationVisible) {
      for (const option of this.sections.lists.location) option.enabled = true
    }
  }

  private holdLocation() {
    for (const option of this.sections.lists.location) option.enabled = option.code === atStations
  }

  private async recount(isRepeated = false): Promise<void> {
    const found = await this.latest(this.find(this.criteria('selected')))
    // Only a missing result ends here. An empty list is truthy and goes on, because it too must
    // update the options.
    if (!found) return
    runInAction(() => {
      this.sections.enable('services', code => found.some(({services}) => services.some(offer => offer.code === code)))
      // A service that was deselected no longer limits the location.
      this.constrainLocationOptions()
      // With no matches the result says nothing about favorites, so their switch keeps its state.
      if (found.length) this.enableFavourites(found.some(({isFavorite}) => isFavorite))
    })
    // Searches again, because `enable` has deselected services that no station offers, and there may be matches now.
    if (!found.length && !isRepeated) await this.recount(true)
  }

  private enableFavourites(hasSome: boolean) {
    // Only the favorites' code depends on `hasSome`, so the highway stays enabled. Disabling
    // favorites also deselects them.
    this.sections.enable('general', code => code !== favourites || hasSome)
  }

  async applyEvAdvancedFilter() {
    // Must precede the storing, because `connectorCodes` reads the applied marks.
    this.sections.commit()
    await this.storeConnectorCodes()
    await this.onApplied()
  }

  async clearEvAdvancedFilter() {
    // Read before `clear` removes the marks. The map is reloaded only if an applied filter was
    // narrowing it.
    const wasApplied = this.anyOptionApplied
    this.sections.clear()
    this.sections.choose('availability', anyState)
    void this.recount()
    await this.storeConnectorCodes()
    if (wasApplied) await this.onApplied()
  }

  /**
   * Clears just this section, both draft and applied, and leaves the other filters on the map as
   * they are.
   */
  async clearConnectorTypes() {
    const wasApplied = this.connectorCodes.length > 0
    for (const type of this.sections.lists.connectors) Object.assign(type, {selected: false, applied: false})
    await this.storeConnectorCodes()
    if (wasApplied) await this.onApplied()
  }

  private storeConnectorCodes() {
    return saveQuickFilterSortPreference(world, {products: this.connectorCodes})
  }
}
