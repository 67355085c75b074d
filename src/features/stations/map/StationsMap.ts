import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {MapCamera} from '@/design/map/MapCamera'
import {isWithin, type MapMarker} from '@/design/map/mapProps'
import {UserLocation} from '@/design/map/UserLocation'
import {afterAbsence} from '@/platform/lifecycle'
import {position, santiago, type Place} from '@/platform/position'
import {latestOnly} from '@/values/latest'
import {pause} from '@/values/pause'
import {
  chargersUpdated,
  favoriteChanged,
  getElectroStations,
  getFoodStations,
  getFuelStations,
  getWorlds,
  initDBs,
  refreshChargerStates,
  showOwnStations,
  worldKindForCode,
  type AnyStation,
  type ElectroAdvancedFilter,
  type FuelAdvancedFilter,
  type MapWorld,
} from '../data'
import {introduceCharging} from '@/features/ev'
import {measureFrom, sortByProductPrice, sortElectroStations, summarizeAvailability} from '../data/ordering'
import {EvAdvancedFilterController} from '../filters/EvAdvancedFilterController'
import {FuelAdvancedFilterController} from '../filters/FuelAdvancedFilterController'
import {FuelTypesSelectorController, SortSelectorController} from '../filters/QuickChoices'
import {showNearest} from '../showNearest'
import {markerOf} from './markers'
import {WorldType} from '@/values/enumerations'

/** Milliseconds for which the first stations wait for the user's location. */
const positionMs = 400

type SearchedPlace = Place & {description: string}

/** Length of the list, by world. */
const listed = {gasStation: 25, food: 15, electromobility: 12}

/** State of the map page, which shows one world at a time. */
export class StationsMap {
  worlds: MapWorld[] = []
  world: MapWorld | undefined = undefined
  /** Stations that match the filters, sorted by their distance from `from`. */
  private found: {from: Place; stations: AnyStation[]} | undefined = undefined
  /** Description of the searched place. */
  searchedFor = ''
  /** The station whose page was opened last. */
  selected: string | undefined = undefined

  readonly camera = new MapCamera(position.latest ?? santiago)
  readonly place = new UserLocation(this.camera, {show: () => this.showAround()})
  readonly fuelTypes = new FuelTypesSelectorController(() => this.loadInSight())
  readonly fuelFilter = new FuelAdvancedFilterController(
    filter => this.findFuel(filter),
    () => this.loadInSight(),
  )
  readonly evFilter = new EvAdvancedFilterController(
    filter => this.findElectro(filter),
    () => this.loadInSight(),
  )
  readonly sorts = {
    gasStation: new SortSelectorController(WorldType.gasStation),
    electromobility: new SortSelectorController(WorldType.electromobility),
  }

  /** The stored catalogue of all stations. */
  readonly catalogue = new Loadable(() => this.update())
  private asked: ReturnType<typeof initDBs> | undefined = undefined
  /** The world with which the map opens. */
  private worldCode: number = WorldType.gasStation

  private choices: Record<number, Promise<unknown> | undefined> = {}
  private latest = latestOnly()
  private stops: (() => void)[] = []
  /** The map has zoomed out, because no station is near. */
  private isFarOut = false

  constructor() {
    makeAutoObservable<this, 'found' | 'asked' | 'choices' | 'worldCode' | 'latest' | 'stops' | 'isFarOut'>(
      this,
      {
        worlds: observableRef,
        world: observableRef,
        // Only compared by reference, because it contains hundreds of stations and is only replaced as a whole.
        found: observableRef,
        camera: false,
        place: false,
        fuelTypes: false,
        fuelFilter: false,
        evFilter: false,
        sorts: false,
        catalogue: false,
        asked: false,
        choices: false,
        worldCode: false,
        latest: false,
        stops: false,
        isFarOut: false,
      },
      {autoBind: true},
    )
  }

  /** Returns `false` when there are no stations. `asked`: a request for the catalogue that is already running. */
  async start(worldCode?: number, asked = initDBs()): Promise<boolean> {
    this.worldCode = worldCode ?? this.worldCode
    this.stops = [
      favoriteChanged.add(({pinCode, isFavorite}) => {
        this.change(pinCode, station => ({...station, isFavorite}))
        return this.showsFavourites ? this.load() : undefined
      }),
      chargersUpdated.add(({pinCode, chargers}) =>
        this.change(pinCode, station => {
          if (station.world !== 'electromobility') return station
          const availability = summarizeAvailability(chargers, this.evFilter.connectorCodes) ?? station.availability
          return {...station, chargers, availability}
        }),
      ),
      showOwnStations.add(() => this.fuelFilter.showOwnStations()),
      // Runs also while a station's page is in front.
      afterAbsence.add(() => void this.catalogue.load()),
    ]
    // Waits a moment for the user's location, because distances from the centre of Santiago would change at once.
    const isPlaced = Promise.race([this.place.locate(5000), pause(positionMs)])
    // The map shows the stored catalogue until the new one is loaded.
    await this.show(isPlaced)
    this.asked = asked
    await this.catalogue.load()
    return this.worlds.length > 0
  }

  private async update() {
    const {asked = initDBs()} = this
    this.asked = undefined
    const news = await asked
    if (news === 'changed' || !this.worlds.length) await this.show()
    return news !== 'none' && news
  }

  private async show(isPlaced?: Promise<unknown>) {
    const code = this.world?.code ?? this.worldCode
    this.choices = {}
    const [worlds] = await Promise.all([getWorlds(), this.loadChoices(code)])
    const chosen = worlds.find(world => world.code === code) ?? worlds[0]
    if (!chosen) return
    runInAction(() => (this.worlds = worlds))
    return this.world ? this.load() : this.openWorld(chosen, isPlaced)
  }

  /** Loads the options of a world's filters with the user's choices, once per catalogue. */
  private loadChoices(code: number): Promise<unknown> {
    return (this.choices[code] ??= Promise.all(this.choicesIn(code).map(choice => choice.load())))
  }

  private choicesIn(code: number): {load: () => Promise<void>}[] {
    const {fuelTypes, fuelFilter, evFilter, sorts} = this
    switch (worldKindForCode(code)) {
      case 'gasStation':
        return [fuelTypes, fuelFilter, sorts.gasStation]
      case 'electromobility':
        return [evFilter, sorts.electromobility]
      default:
        return []
    }
  }

  /** Shows the nearest stations around the user or the searched place. */
  private showAround() {
    this.isFarOut = showNearest(this.camera, this.place.centre, this.stations ?? [])
  }

  dispose() {
    this.place.leave()
    for (const stop of this.stops) stop()
  }

  get kind() {
    return worldKindForCode(this.world?.code ?? 0)
  }

  async openWorld(world: MapWorld, isPlaced?: Promise<unknown>) {
    if (world.code === this.world?.code) return
    const isFirst = !this.world
    this.world = world
    if (world.code === WorldType.electromobility) void introduceCharging()
    this.found = undefined
    this.selected = undefined
    await this.loadChoices(world.code)
    await this.load(isPlaced)
    // The map does not jump back if the user has moved it while the first stations were loading.
    if (world === this.world && (!isFirst || this.place.isLookedAt)) this.showAround()
    // The last known states are shown until the new ones are loaded.
    if (this.kind === 'electromobility') await this.refreshChargers()
  }

  async refreshChargers() {
    // An outdated catalogue has to be loaded as a whole.
    if (this.catalogue.hasFailed) await this.catalogue.load()
    else if (!(await refreshChargerStates())) this.catalogue.outdate()
    await this.load()
  }

  /** Reloads after a new filter, and moves the map if no matching station is visible or if it had zoomed out. */
  private async loadInSight() {
    await this.load()
    const bounds = this.camera.view?.bounds
    const isSeen = !bounds || !!this.stations?.some(station => isWithin(bounds, station))
    if (!isSeen || (this.isFarOut && this.place.isLookedAt)) this.showAround()
  }

  /** Reads the stations while `isPlaced` is still pending, and shows them after it. */
  async load(isPlaced?: Promise<unknown>) {
    const {world} = this
    const from = this.place.centre
    const answer = await this.latest(Promise.all([this.ask(from), isPlaced]))
    if (answer && world === this.world) runInAction(() => (this.found = {from, stations: answer[0]}))
  }

  private ask(from: Place): Promise<AnyStation[]> {
    const {world} = this
    if (!world) return Promise.resolve([])
    switch (this.kind) {
      case 'gasStation':
        return this.findFuel(this.fuelFilter.criteria(), from)
      case 'electromobility':
        return this.findElectro(this.evFilter.anyOptionApplied ? this.evFilter.criteria() : undefined, from)
      default:
        return getFoodStations({world, from})
    }
  }

  private findFuel(filter: FuelAdvancedFilter, from = this.place.centre) {
    const {world} = this
    return world ? getFuelStations({world, from, fuelCode: this.fuelTypes.code, filter}) : Promise.resolve([])
  }

  private findElectro(filter?: ElectroAdvancedFilter, from = this.place.centre) {
    const {world} = this
    const connectorTypes = this.evFilter.connectorCodes
    return world ? getElectroStations({world, from, connectorTypes, filter}) : Promise.resolve([])
  }

  private change(pinCode: number, changed: (station: AnyStation) => AnyStation) {
    if (!this.found) return
    const stations = this.found.stations.map(station => (station.pinCode === pinCode ? changed(station) : station))
    this.found = {...this.found, stations}
  }

  /** Stations that match the filters, nearest first; `undefined` while loading. */
  get stations(): AnyStation[] | undefined {
    const {centre} = this.place
    if (!this.found) return undefined
    // The centre changes when the user moves or searches for a place.
    return this.found.from === centre ? this.found.stations : measureFrom(centre, this.found.stations)
  }

  get markers(): MapMarker[] {
    return (this.found?.stations ?? []).map(markerOf)
  }

  private get showsFavourites() {
    if (this.kind === 'gasStation') return this.fuelFilter.criteria().favourites
    return this.kind === 'electromobility' && this.evFilter.criteria().favourites
  }

  /** The nearest stations in the chosen order. */
  get list(): AnyStation[] {
    const {kind, stations = []} = this
    if (!kind) return []
    const nearest = stations.slice(0, listed[kind])
    if (kind === 'food' || this.sorts[kind].isNearness) return nearest.map(this.seenFromHere)
    const sorted =
      kind === 'gasStation'
        ? sortByProductPrice(nearest.filter(station => station.world === 'gasStation'))
        : sortElectroStations(nearest.filter(station => station.world === 'electromobility'))
    return sorted.map(this.seenFromHere)
  }

  /** Adds the distance from the user, also around a searched place; `undefined` while their location is unknown. */
  private seenFromHere(station: AnyStation): AnyStation {
    return {...station, distance: this.place.kmTo(station)}
  }

  /** Returns the station of a marker. */
  stationOf(marker: string): AnyStation | undefined {
    const station = this.stations?.find(({pinCode}) => String(pinCode) === marker)
    return station && this.seenFromHere(station)
  }

  select({pinCode}: AnyStation) {
    this.selected = String(pinCode)
  }

  search({description, ...place}: SearchedPlace) {
    this.searchedFor = description
    this.place.search(place)
  }
}
