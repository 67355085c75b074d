import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import type {OrdersPageTab} from '@/values/enumerations'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrder, fetchTrackingOrders} from './trackingApi'

const belongsTo: Record<OrdersPageTab, (shipment: TrackedShipment) => boolean> = {
  all: () => true,
  current: ({delivered}) => !delivered,
  favorites: ({isFavorite}) => !!isFavorite,
}

/** The shipments that the user follows, and those that they have opened. */
export class TrackingStore {
  readonly shipments = new Loadable(async () => resultOf(await fetchTrackingOrders()))
  private readonly opened = new Map<string, Loadable<TrackedShipment>>()
  tab: OrdersPageTab = 'all'

  constructor() {
    makeAutoObservable<this, 'opened'>(this, {shipments: false, opened: false, shipment: false}, {autoBind: true})
  }

  get listed(): TrackedShipment[] {
    return (this.shipments.value ?? []).filter(belongsTo[this.tab])
  }

  /** `false` when some shipments don't say whether they are favourites: an empty tab then proves nothing. */
  get isTabKnown(): boolean {
    return this.tab !== 'favorites' || !this.shipments.value?.some(({isFavorite}) => isFavorite === undefined)
  }

  find(number: string) {
    return this.shipments.value?.find(({orderId}) => orderId === number)
  }

  chooseTab(tab: OrdersPageTab) {
    this.tab = tab
  }

  /** Returns the details of one shipment, which the user may follow or not. */
  shipment(number: string): Loadable<TrackedShipment> {
    const known = this.opened.get(number)
    if (known) return known
    const opened = new Loadable(async () => {
      const listed = this.find(number)
      const latest = resultOf(await fetchTrackingOrder(number))
      // The response may be older than a change that was made meanwhile.
      if (latest && this.find(number) === listed) this.replace(latest)
      return latest
    })
    this.opened.set(number, opened)
    return opened
  }

  show(shipment: TrackedShipment, at?: Date) {
    const opened = this.shipment(shipment.orderId)
    opened.forget()
    opened.set(shipment, at)
    this.replace(shipment)
    return opened
  }

  add(shipment: TrackedShipment) {
    const {value} = this.shipments
    // While the list has not been loaded, this shipment alone would look like the whole list.
    if (value) this.shipments.set([shipment, ...value.filter(({orderId}) => orderId !== shipment.orderId)])
    this.take(shipment)
  }

  /** Replaces a shipment in the list and on its own page. */
  take(changed: TrackedShipment) {
    this.replace(changed)
    this.opened.get(changed.orderId)?.set(changed)
  }

  /** Replaces a shipment in the list, if it is there. */
  private replace(changed: TrackedShipment) {
    const {value, answeredAt} = this.shipments
    if (!value || !this.find(changed.orderId)) return
    const others = value.map(shipment => (shipment.orderId === changed.orderId ? changed : shipment))
    this.shipments.set(
      others.filter(({visible}) => visible !== false),
      answeredAt,
    )
  }
}

export const tracking = perUser(() => new TrackingStore())
