import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {MapCamera} from '../../../design/map/MapCamera'
import {isWithin, type MapMarker, type MapView} from '../../../design/map/mapProps'
import {log} from '../../../platform/log'
import {position, santiago, type Place} from '../../../platform/position'
import {preferences} from '../../../platform/preferences'
import {perUser} from '../../../session/perUser'
import {introduceCharging} from '../../ev'
import {showNearest} from '../showNearest'
import {stationsMapFilterState} from '../stationsMapFilterState'
import {
  assignDistancesAndSort,
  fetchMapStations,
  isCharging,
  services,
  type MapFilterOption,
  type MapOptions,
  type MapStation,
} from './mapStations'
import {selectVisibleStations} from './thinning'
import type {MapQuickFilters} from '../../../values/enumerations'

export const byNearness = 'Cercanía'
export const byPrice = 'Precio'
const usualFuel = 'Gas 93'
const keys = {fuel: 'kFuelFilter', sort: 'kProximityPriceFilter'}
const mostListed = 50
const evCode = Number(services.ev)
const storeCodes = [65, Number(services.scanAndGo)]

const noOptions: MapOptions = {services: [], fuels: [], stores: [], products: [], types: []}

const readPreference = (key: string, usual: string) =>
  preferences.read(key).then(
    value => value ?? usual,
    () => usual,
  )

const writePreference = (key: string, value: string) =>
  preferences.write(key, value).catch(error => log.error('Error configurando los filtros. Error: ', error))

/** The map with the stations of all companies. */
class MapBloc {
  all: MapStation[] | undefined = undefined
  /** The back end did not send them. */
  hasFailed = false
  options = noOptions
  /** Codes of what a station must offer. */
  selectedCodes: number[] = []
  ownOnly = false
  fuelName = usualFuel
  sort = byNearness
  /** Where the person is. */
  position: Place = position.latest ?? santiago
  searched: Place | undefined = undefined
  isCentredOnUser = false
  /** The list keeps to these until the person searches. */
  private listed: string[] | undefined = undefined
  private view: MapView | undefined = undefined
  readonly camera = new MapCamera(this.position)

  constructor() {
    makeAutoObservable(this, {all: observableRef, options: observableRef, camera: false}, {autoBind: true})
  }

  get tab() {
    return stationsMapFilterState.filter
  }

  get centre(): Place {
    return this.searched ?? this.position
  }

  get isStoreView() {
    return storeCodes.some(code => this.selectedCodes.includes(code))
  }

  get isEvView() {
    return this.selectedCodes.includes(evCode)
  }

  get fuel(): MapFilterOption | undefined {
    return this.options.fuels.find(({product}) => product === this.fuelName)
  }

  priceOf(station: MapStation): number {
    return station.prices.find(({product}) => product === this.fuel?.label)?.price ?? 0
  }

  private get measured() {
    return assignDistancesAndSort(this.all ?? [], this.centre)
  }

  /** All that the filters leave, nearest first. */
  get matching(): MapStation[] {
    if (this.isEvView) return this.measured.filter(isCharging)
    const codes = this.selectedCodes.map(String)
    return this.measured.filter(
      station =>
        codes.every(code => station.services.includes(code)) &&
        (!this.ownOnly || station.company === 'ORVEL') &&
        (this.isStoreView || !this.fuel || this.priceOf(station) > 0),
    )
  }

  get shown(): MapStation[] {
    const {listed, matching} = this
    const nearest = matching.filter(({code}) => !listed || listed.includes(code)).slice(0, mostListed)
    if (this.sort !== byPrice || this.isEvView || this.isStoreView) return nearest
    return [...nearest].sort((one, other) => this.priceOf(one) - this.priceOf(other))
  }

  get markers(): MapMarker[] {
    const {view} = this
    if (!view) return []
    const inView = this.matching.filter(station => isWithin(view.bounds, station))
    return selectVisibleStations(inView, view.zoom).map(station => ({
      id: station.code,
      latitude: station.latitude,
      longitude: station.longitude,
      picture: this.pictureOf(station),
      label: `${station.company} ${station.address}`,
    }))
  }

  private pictureOf({company, isUrbanCharger}: MapStation) {
    if (company === 'PETROBRAS') return 'marker_petrobras.png'
    if (company === 'SHELL') return 'marker_shell.png'
    if (company !== 'ORVEL') return 'marker_generico.png'
    if (this.isEvView || isUrbanCharger) return 'marker_ambrel.png'
    return this.isStoreView ? 'tindra_marker.svg' : 'marker_orvel.png'
  }

  async start() {
    void this.moveToUserLocation()
    const [fuelName, sort] = await Promise.all([
      readPreference(keys.fuel, usualFuel),
      readPreference(keys.sort, byNearness),
    ])
    runInAction(() => Object.assign(this, {fuelName, sort}))
    await this.load()
  }

  async load() {
    this.hasFailed = false
    const answer = await fetchMapStations({others: true})
    runInAction(() => {
      if (answer) Object.assign(this, {all: answer.stations, options: answer.options})
      else this.hasFailed = true
      showNearest(this.camera, this.centre, this.shown)
    })
  }

  /** Follows the person until the result is called. */
  follow() {
    return position.follow(place => runInAction(() => (this.position = place)))
  }

  async moveToUserLocation() {
    this.searched = undefined
    if (await position.isAllowed({asks: true})) {
      const place = (await position.find(2000)) ?? (await position.recall())
      if (place) runInAction(() => (this.position = place))
    }
    showNearest(this.camera, this.position, this.shown)
  }

  listOnly(codes: string[] | undefined) {
    this.listed = codes
  }

  search(place: Place) {
    this.searched = place
    this.listed = undefined
    showNearest(this.camera, place, this.shown)
  }

  onCameraIdle(view: MapView) {
    this.view = view
    const {latitude, longitude} = view.centre
    const degrees = Math.hypot(latitude - this.position.latitude, longitude - this.position.longitude)
    this.isCentredOnUser = Math.round(degrees * 100) <= 1
  }

  selectTab(tab: MapQuickFilters) {
    if (tab === this.tab) return
    this.showTab(tab)
  }

  showTab(tab: MapQuickFilters) {
    if (tab === 'ambrel') void introduceCharging()
    stationsMapFilterState.setFilter(tab)
    this.ownOnly = tab === 'stations'
    this.selectedCodes = tab === 'ambrel' ? [evCode] : tab === 'scanAndGo' ? [Number(services.scanAndGo)] : []
  }

  toggleOwnOnly() {
    this.ownOnly = !this.ownOnly
    stationsMapFilterState.setFilter(this.ownOnly ? 'stations' : 'all')
  }

  toggleCode(code: number) {
    const isSelected = this.selectedCodes.includes(code)
    this.selectedCodes = isSelected
      ? this.selectedCodes.filter(selected => selected !== code)
      : [...this.selectedCodes, code]
    if (code === evCode) stationsMapFilterState.setFilter(isSelected ? 'all' : 'ambrel')
    if (code === Number(services.scanAndGo)) stationsMapFilterState.setFilter(isSelected ? 'all' : 'scanAndGo')
  }

  setFuel(name: string) {
    this.fuelName = name
    void writePreference(keys.fuel, name)
  }

  setSort(sort: string) {
    this.sort = sort
    void writePreference(keys.sort, sort)
  }
}

export type {MapBloc}
export const mapBloc = perUser(() => new MapBloc())
