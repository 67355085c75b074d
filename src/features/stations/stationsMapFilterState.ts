import {makeAutoObservable} from 'mobx'
import type {MapQuickFilters} from '../../values/enumerations'

/** What the map of all companies shows, for the features that open it or report to it. */
class StationsMapFilterState {
  filter: MapQuickFilters = 'all'
  /** The person owes for charging a car: the page of a charging station says so. */
  pendingPaymentNotice = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  setFilter(filter: MapQuickFilters) {
    this.filter = filter
  }

  setPendingPaymentNotice(isPending: boolean) {
    this.pendingPaymentNotice = isPending
  }
}

export const stationsMapFilterState = new StationsMapFilterState()
