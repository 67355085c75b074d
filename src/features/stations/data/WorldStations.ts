import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import type {Place} from '../../../platform/position'
import {latestOnly} from '../../../values/latest'
import {chargersUpdated, favoriteChanged} from './changes'
import {getQuickFilterSortPreference} from './index'
import {measureFrom, nearness, sortByProductPrice, sortElectroStations, summarizeAvailability} from './ordering'
import {worldCodes, type AnyStation, type ElectroStationRecord, type FuelStationRecord} from './stationRecords'

/** How many stations the list under the map tells of. */
const listLengths = {gasStation: 25, food: 15, electromobility: 12}

/** The stations of the world that lies open, on the map and in the list under it. */
export class WorldStations<Station extends AnyStation = AnyStation> {
  /** Nearest first; nothing before the first answer. */
  all: Station[] | undefined
  /** The name of an order. */
  sort = nearness
  /** Where the person is while the map shows another place: the list tells how far they have to go. */
  measuredFrom: Place | undefined
  isLoading = false
  private latest = latestOnly()
  private stops = [
    favoriteChanged.add(change => this.markFavorite(change)),
    chargersUpdated.add(change => this.updateChargers(change)),
  ]

  /** `find` asks for the stations around a place, with whatever is chosen at that moment. */
  constructor(private find: (from: Place) => Promise<Station[]>) {
    makeAutoObservable<this, 'latest' | 'stops' | 'find'>(
      this,
      {all: observableRef, latest: false, stops: false, find: false},
      {autoBind: true},
    )
  }

  async load(from: Place): Promise<void> {
    this.isLoading = true
    const stations = await this.latest(this.find(from))
    // Another choice or place has been asked for since.
    if (!stations) return
    runInAction(() => {
      this.all = stations
      this.isLoading = false
    })
  }

  /** The person has moved on: the same stations, in their new order. */
  moveTo(from: Place) {
    if (this.all) this.all = measureFrom(from, this.all)
  }

  /** The nearest, in the chosen order. */
  get listed(): Station[] {
    const {all = [], measuredFrom} = this
    const nearest = all[0] ? all.slice(0, listLengths[all[0].world]) : []
    return this.inOrder(measuredFrom ? measureFrom(measuredFrom, nearest) : nearest)
  }

  private inOrder(stations: Station[]): Station[] {
    if (this.sort === nearness) return stations
    switch (stations[0]?.world) {
      case 'gasStation':
        return sortByProductPrice(stations as FuelStationRecord[]) as Station[]
      case 'electromobility':
        return sortElectroStations(stations as ElectroStationRecord[]) as Station[]
      default:
        return stations
    }
  }

  private change(pinCode: number, changed: (station: Station) => Station) {
    this.all = this.all?.map(station => (station.pinCode === pinCode ? changed(station) : station))
  }

  private markFavorite({pinCode, isFavorite}: {pinCode: number; isFavorite: boolean}) {
    this.change(pinCode, station => ({...station, isFavorite}))
  }

  private async updateChargers({pinCode, chargers}: {pinCode: number; chargers: ElectroStationRecord['chargers']}) {
    const {products} = await getQuickFilterSortPreference(worldCodes.electromobility)
    runInAction(() =>
      this.change(pinCode, station => {
        if (station.world !== 'electromobility') return station
        return {...station, chargers, availability: summarizeAvailability(chargers, products) ?? station.availability}
      }),
    )
  }

  dispose() {
    for (const stop of this.stops) stop()
  }
}
