import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {MapCamera} from '../../../design/map/MapCamera'
import {isWithin, type MapMarker, type MapView} from '../../../design/map/mapProps'
import {log} from '../../../platform/log'
import {position, santiago, type Place} from '../../../platform/position'
import {latestOnly} from '../../../values/latest'
import {pause} from '../../../values/pause'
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
import {introduceCharging} from '../../ev'
import {measureFrom, sortByProductPrice, sortElectroStations, summarizeAvailability} from '../data/ordering'
import {EvAdvancedFilterController} from '../filters/EvAdvancedFilterController'
import {FuelAdvancedFilterController} from '../filters/FuelAdvancedFilterController'
import {FuelTypesSelectorController, SortSelectorController} from '../filters/QuickChoices'
import {showNearest} from '../showNearest'
import {markerOf} from './markers'
import {WorldType, type ButtonLocation} from '../../../values/enumerations'

/** As long as stations wait for the person's place. */
const positionMs = 400

type SearchedPlace = Place & {description: string}

/** Whether the person sees the own place on the map, has to look for it, or has not let the app know it. */

/** How many stations the list shows, of the nearest. */
const listed = {gasStation: 25, food: 15, electromobility: 12}

/** The map of one world of stations at a time; it lives as long as its page. */
export class StationsMap {
  worlds: MapWorld[] = []
  world: MapWorld | undefined = undefined
  /** All of the world that the filters leave, nearest first; nothing before they have been read. */
  stations: AnyStation[] | undefined = undefined
  /** Where the person is, as far as anybody knows. */
  position: Place = position.latest ?? santiago
  /** The map shows what lies around a place that the person has looked for. */
  searched: SearchedPlace | undefined = undefined
  locationState: ButtonLocation = 'current'
  /** The station whose page has been opened last. */
  selected: string | undefined = undefined

  readonly camera = new MapCamera(this.position)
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

  private latest = latestOnly()
  private stops: (() => void)[] = []
  private isOver = false

  constructor() {
    makeAutoObservable<this, 'latest' | 'stops' | 'isOver'>(
      this,
      {
        // Hundreds of them, each with its lists: only the whole is ever exchanged.
        stations: observableRef,
        camera: false,
        fuelTypes: false,
        fuelFilter: false,
        evFilter: false,
        sorts: false,
        latest: false,
        stops: false,
        isOver: false,
      },
      {autoBind: true},
    )
  }

  /** Says what there is to show: `known` is what the phone has from last time, because the back end sent nothing. */
  async start(worldCode: number = WorldType.gasStation): Promise<'current' | 'known' | 'nothing'> {
    this.stops = [
      favoriteChanged.add(({pinCode, isFavorite}) => this.change(pinCode, station => ({...station, isFavorite}))),
      chargersUpdated.add(({pinCode, chargers}) =>
        this.change(pinCode, station => {
          if (station.world !== 'electromobility') return station
          const availability = summarizeAvailability(chargers, this.evFilter.connectorCodes) ?? station.availability
          return {...station, chargers, availability}
        }),
      ),
      showOwnStations.add(() => this.fuelFilter.showOwnStations()),
    ]
    const update = initDBs()
    // Ways that are told from the middle of the capital would change a moment later.
    await Promise.race([this.settlePosition(), pause(positionMs)])
    // Until the new catalogue is there, the map shows what the phone knows from last time.
    await this.show(worldCode)
    const {data: news = 'none'} = await update
    if (news === 'changed' || !this.worlds.length) await this.show(worldCode)
    if (!this.worlds.length) return 'nothing'
    return news === 'none' ? 'known' : 'current'
  }

  private async show(worldCode: number) {
    const [worlds] = await Promise.all([
      getWorlds(),
      this.fuelTypes.load(),
      this.fuelFilter.load(),
      this.evFilter.load(),
      ...Object.values(this.sorts).map(sort => sort.load()),
    ])
    const {code} = this.world ?? {code: worldCode}
    const chosen = worlds.find(world => world.code === code) ?? worlds[0]
    if (!chosen) return
    runInAction(() => (this.worlds = worlds))
    if (this.world) return this.load()
    await this.openWorld(chosen)
    this.showAround()
  }

  private showAround() {
    showNearest(this.camera, this.from, this.stations ?? [])
  }

  dispose() {
    this.isOver = true
    for (const stop of this.stops) stop()
  }

  private async settlePosition() {
    if (!(await position.isAllowed({asks: true}))) {
      return runInAction(() => (this.locationState = 'permissionDenied'))
    }
    const place = (await position.find(5000)) ?? (await position.recall())
    if (this.isOver) return
    if (place) runInAction(() => this.moveTo(place))
    this.stops.push(position.follow(this.moveTo))
  }

  /** The map goes along as long as the person looks at the own place. */
  private moveTo(place: Place) {
    this.position = place
    if (this.searched) return
    this.measure()
    if (this.locationState === 'current') this.showAround()
  }

  private measure() {
    if (this.stations) this.stations = measureFrom(this.from, this.stations)
  }

  /** Distances are told from here. */
  private get from(): Place {
    return this.searched ?? this.position
  }

  get kind() {
    return worldKindForCode(this.world?.code ?? 0)
  }

  async openWorld(world: MapWorld) {
    if (world.code === this.world?.code) return
    this.world = world
    if (world.code === WorldType.electromobility) void introduceCharging()
    this.stations = undefined
    this.selected = undefined
    await this.loadInSight()
    if (this.kind !== 'electromobility') return
    // What was known last stands there until the connectors have answered.
    await refreshChargerStates()
    await this.load()
  }

  /** After a choice whose nearest stations may lie far from what the map shows. */
  private async loadInSight() {
    await this.load()
    const bounds = this.camera.view?.bounds
    if (bounds && !this.stations?.some(station => isWithin(bounds, station))) this.showAround()
  }

  async load() {
    const {world, from} = this
    const stations = await this.latest(this.ask())
    if (!stations || world !== this.world) return
    runInAction(() => {
      this.stations = stations
      // Meanwhile the person may have been found, or have looked for a place.
      if (from !== this.from) this.measure()
    })
  }

  private ask(): Promise<AnyStation[]> {
    const {world, from} = this
    if (!world) return Promise.resolve([])
    switch (this.kind) {
      case 'gasStation':
        return this.findFuel(this.fuelFilter.criteria())
      case 'electromobility':
        return this.findElectro(this.evFilter.anyOptionApplied ? this.evFilter.criteria() : undefined)
      default:
        return getFoodStations({world, from})
    }
  }

  private findFuel(filter: FuelAdvancedFilter) {
    const {world, from} = this
    return world ? getFuelStations({world, from, fuelCode: this.fuelTypes.code, filter}) : Promise.resolve([])
  }

  private findElectro(filter?: ElectroAdvancedFilter) {
    const {world, from} = this
    const connectorTypes = this.evFilter.connectorCodes
    return world ? getElectroStations({world, from, connectorTypes, filter}) : Promise.resolve([])
  }

  private change(pinCode: number, changed: (station: AnyStation) => AnyStation) {
    this.stations = this.stations?.map(station => (station.pinCode === pinCode ? changed(station) : station))
  }

  get markers(): MapMarker[] {
    return (this.stations ?? []).map(markerOf)
  }

  /** What the list shows: always with the way from the person, also around another place. */
  get list(): AnyStation[] {
    const {kind, searched, stations = []} = this
    if (!kind) return []
    const nearest = stations.slice(0, listed[kind])
    const measured = searched ? measureFrom(this.position, nearest) : nearest
    if (kind === 'food' || this.sorts[kind].isNearness) return measured
    return kind === 'gasStation'
      ? sortByProductPrice(measured.filter(station => station.world === 'gasStation'))
      : sortElectroStations(measured.filter(station => station.world === 'electromobility'))
  }

  select({pinCode}: AnyStation) {
    this.selected = String(pinCode)
  }

  search(place: SearchedPlace) {
    this.searched = place
    this.locationState = 'outside'
    this.measure()
    this.showAround()
  }

  /** Back to where the person is. */
  clearSearch() {
    this.searched = undefined
    this.measure()
    this.showAround()
  }

  /** False when the app may not know where that is. */
  async goToMyLocation(): Promise<boolean> {
    if (!(await position.isAllowed({asks: true}))) {
      runInAction(() => (this.locationState = 'permissionDenied'))
      return false
    }
    const place = position.latest ?? (await position.find()) ?? (await position.recall()) ?? this.position
    runInAction(() => {
      this.searched = undefined
      this.locationState = 'current'
      this.moveTo(place)
    })
    return true
  }

  async onCameraIdle({bounds}: MapView) {
    const isInView = !this.searched && isWithin(bounds, this.position)
    const isAllowed = await position.isAllowed()
    log.debug('[StationsMap] the own place is', isInView ? 'in view' : 'out of view')
    runInAction(() => (this.locationState = isAllowed ? (isInView ? 'current' : 'outside') : 'permissionDenied'))
  }
}
