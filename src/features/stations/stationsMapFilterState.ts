import {makeAutoObservable} from 'mobx'

export type StationFilter = 'all' | 'stations' | 'ambrel' | 'scanAndGo'

/** What the map of all companies shows, for the features that open it or report to it. */
class StationsMapFilterState {
  filter: StationFilter = 'all'
  /** The person owes for charging a car: the page of a charging station says so. */
  pendingPaymentNotice = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  setFilter(filter: StationFilter) {
    this.filter = filter
  }

  setPendingPaymentNotice(isPending: boolean) {
    this.pendingPaymentNotice = isPending
  }
}

export const stationsMapFilterState = new StationsMapFilterState()
