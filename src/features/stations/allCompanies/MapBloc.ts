import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {MapCamera} from '@/design/map/MapCamera'
import {isWithin, type MapMarker, type VisibleMapArea} from '@/design/map/mapProps'
import {UserLocation} from '@/design/map/UserLocation'
import {position, santiago, type Place} from '@/platform/position'
import {preferences} from '@/platform/preferences'
import {perFlow} from '@/session/perFlow'
import {perUser} from '@/session/perUser'
import {appRemoteSettings} from '@/session/remoteSettings'
import {introduceCharging} from '@/features/ev'
import {rendered} from '@/values/records'
import {allCompaniesKeys as keys} from '../data'
import {nearness} from '../data/ordering'
import {showNearest} from '../showNearest'
import {logAmbrelMapEvent} from './events'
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
import type {MapQuickFilters} from '@/values/enumerations'

export const byPrice = 'Precio'
const usualFuel = 'Gas 93'
const maxListed = 50
const evCode = Number(services.ev)
const scanAndGoCode = Number(services.scanAndGo)
const storeCodes = [65, scanAndGoCode]

const noOptions: MapOptions = {services: [], fuels: [], stores: [], products: [], types: []}

const readPreference = async (key: string, usual: string) => (await preferences.read(key)) ?? usual

/** All stations of the country, with the options of the filters. */
const directory = perUser(() => new Loadable(() => fetchMapStations({others: true, isSilent: true})))

/** State of the map with the stations of all companies. */
class MapBloc {
  readonly directory = directory()
  /** Codes of services that a station must have. */
  selectedCodes: number[] = []
  ownOnly = false
  private chosenFuel = usualFuel
  sort = nearness
  /** Code of the station that was opened last. */
  private opened: string | undefined = undefined
  /** Codes to which the list is limited until the user searches for a place. */
  private listed: string[] | undefined = undefined
  private view: VisibleMapArea | undefined = undefined
  readonly camera = new MapCamera(position.latest ?? santiago)
  readonly place = new UserLocation(this.camera, {
    show: () => this.showAround(),
    goesAlong: () => false,
  })

  constructor() {
    makeAutoObservable(this, {directory: false, camera: false, place: false}, {autoBind: true})
  }

  /** The stations could not be loaded. */
  get isMissing() {
    const {value, hasFailed, isLoading} = this.directory
    return !value && hasFailed && !isLoading
  }

  get options(): MapOptions {
    return this.directory.value?.options ?? noOptions
  }

  /** The tab that matches the current filters. */
  get tab(): MapQuickFilters {
    if (this.isEvView) return 'ambrel'
    if (this.isStoreView) return 'scanAndGo'
    return this.ownOnly ? 'stations' : 'all'
  }

  get isStoreView() {
    return !this.isEvView && storeCodes.some(code => this.selectedCodes.includes(code))
  }

  get isEvView() {
    return appRemoteSettings.evOnMap && this.selectedCodes.includes(evCode)
  }

  /** The chosen fuel, or the usual one if it is no longer sold. */
  get fuel(): MapFilterOption | undefined {
    const find = (name: string) => this.options.fuels.find(({product}) => product === name)
    return find(this.chosenFuel) ?? find(usualFuel)
  }

  get fuelName() {
    return this.fuel?.product ?? this.chosenFuel
  }

  priceOf(station: MapStation): number {
    return station.prices.find(({product}) => product === this.fuel?.label)?.price ?? 0
  }

  private get measured() {
    return assignDistancesAndSort(this.directory.value?.stations ?? [], this.place.centre)
  }

  /** Stations that match the filters, nearest first. */
  get matching(): MapStation[] {
    const {selectedCodes, ownOnly, fuel} = this
    const needsFuel = !this.isStoreView && !this.isEvView && !!fuel
    return this.measured.filter(
      station =>
        selectedCodes.every(code =>
          code === evCode ? isCharging(station) : station.services.includes(String(code)),
        ) &&
        (!ownOnly || station.company.toUpperCase() === 'ORVEL') &&
        (!needsFuel || this.priceOf(station) > 0),
    )
  }

  private get nearest(): MapStation[] {
    const {listed, matching} = this
    return matching.filter(({code}) => !listed || listed.includes(code)).slice(0, maxListed)
  }

  get shown(): MapStation[] {
    const {nearest} = this
    if (this.sort !== byPrice || this.isEvView || this.isStoreView) return nearest
    return [...nearest].sort((one, other) => this.priceOf(one) - this.priceOf(other))
  }

  get markers(): MapMarker[] {
    const {view, opened, nearest} = this
    if (!view) return []
    const inView = this.matching.filter(station => isWithin(view.bounds, station))
    const seen = new Set(selectVisibleStations(inView, view.zoom))
    // Visible at any zoom: the opened station, and the nearest one, for which the map may have zoomed out.
    for (const station of inView) if (station.code === opened || station === nearest[0]) seen.add(station)
    return [...seen].map(station => ({
      id: station.code,
      latitude: station.latitude,
      longitude: station.longitude,
      picture: this.pictureOf(station),
      label: `${station.company} ${rendered(station.address)}`,
    }))
  }

  /** Marker of a searched place, which replaces that of the user's location. */
  get searched(): MapMarker[] {
    const {searched} = this.place
    return searched ? [{...searched, id: 'searched', picture: 'lib/assets/pin.png', label: 'Lugar buscado'}] : []
  }

  private pictureOf({company, isUrbanCharger}: MapStation) {
    if (company === 'PETROBRAS') return 'marker_petrobras.png'
    if (company === 'SHELL') return 'marker_shell.png'
    if (company !== 'ORVEL') return 'marker_generico.png'
    if (this.isEvView || isUrbanCharger) return 'marker_ambrel.png'
    return this.isStoreView ? 'tindra_marker.svg' : 'marker_orvel.png'
  }

  async start() {
    this.backToOwnPlace()
    const [chosenFuel, sort] = await Promise.all([
      readPreference(keys.fuel, usualFuel),
      readPreference(keys.sort, nearness),
    ])
    runInAction(() => Object.assign(this, {chosenFuel, sort}))
    await this.load()
  }

  private async load() {
    await this.directory.load()
    if (this.place.isLookedAt) this.showAround()
  }

  /**
   * Shows the nearest stations. On the map of all companies only one of them has to be visible, because zooming out
   * further would hide stations of other companies. The margin keeps its marker clear of the buttons.
   */
  private showAround() {
    const isOfAll = !this.isStoreView && !this.isEvView
    showNearest(this.camera, this.place.centre, this.nearest, isOfAll ? {few: 1, margin: 72} : undefined)
  }

  private backToOwnPlace() {
    this.place.clearSearch()
    void this.place.locate()
  }

  open(station: MapStation) {
    this.opened = station.code
    this.camera.centre(station)
  }

  listOnly(codes: string[] | undefined) {
    this.listed = codes
  }

  search(place: Place) {
    this.listed = undefined
    this.place.search(place)
  }

  onCameraIdle(view: VisibleMapArea) {
    this.view = view
    return this.place.rest()
  }

  /** Whether the map is centred on the user's location, within about a kilometre. */
  get isCentredOnUser() {
    const {view} = this
    const {here} = this.place
    if (!view || !here) return false
    const {latitude, longitude} = view.centre
    return Math.round(Math.hypot(latitude - here.latitude, longitude - here.longitude) * 100) <= 1
  }

  selectTab(tab: MapQuickFilters) {
    if (tab === this.tab) return
    this.showTab(tab)
    if (tab === 'ambrel') logAmbrelMapEvent()
  }

  showTab(tab: MapQuickFilters) {
    if (this.selectedCodes.includes(evCode)) logAmbrelMapEvent()
    this.ownOnly = tab === 'stations'
    this.selectedCodes = tab === 'ambrel' ? [evCode] : tab === 'scanAndGo' ? [scanAndGoCode] : []
    if (tab === 'ambrel') void introduceCharging()
    this.showChosen()
  }

  /** Stores and chargers are shown around the user's location, other stations around the map's centre. */
  private showChosen() {
    if (this.isStoreView || this.isEvView) this.backToOwnPlace()
    else if (this.place.isLookedAt) this.showAround()
  }

  toggleOwnOnly() {
    this.ownOnly = !this.ownOnly
    this.showChosen()
  }

  toggleCode(code: number) {
    const isSelected = this.selectedCodes.includes(code)
    this.selectedCodes = isSelected
      ? this.selectedCodes.filter(selected => selected !== code)
      : [...this.selectedCodes, code]
    if (code === evCode && isSelected) logAmbrelMapEvent()
    this.showChosen()
  }

  /** `name` is empty if the back end has left it out. */
  setFuel(name: string) {
    this.chosenFuel = name || usualFuel
    void preferences.write(keys.fuel, this.chosenFuel)
  }

  setSort(sort: string) {
    this.sort = sort
    void preferences.write(keys.sort, sort)
  }
}

export type {MapBloc}
/** Each flow has its own state, because the store may open its map on top of another one. */
export const mapBloc = perFlow(() => new MapBloc())
