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
  favorites: ({isFavorite}) => isFavorite,
}

/** The shipments that the person follows, and the one that is open. */
export class TrackingStore {
  readonly shipments = new Loadable(async () => resultOf(await fetchTrackingOrders()))
  readonly opened: Loadable<TrackedShipment>
  tab: OrdersPageTab = 'all'

  constructor() {
    this.opened = new Loadable(() => this.fetchOpened())
    makeAutoObservable(this, {shipments: false, opened: false}, {autoBind: true})
  }

  get listed(): TrackedShipment[] {
    return (this.shipments.value ?? []).filter(belongsTo[this.tab])
  }

  get shown() {
    return this.opened.value
  }

  find(number: string) {
    return this.shipments.value?.find(({orderId}) => orderId === number)
  }

  chooseTab(tab: OrdersPageTab) {
    this.tab = tab
  }

  show(shipment: TrackedShipment, at?: Date) {
    this.opened.forget()
    this.opened.set(shipment, at)
    this.replace(shipment)
  }

  private async fetchOpened() {
    const latest = this.shown && resultOf(await fetchTrackingOrder(this.shown.orderId))
    if (latest) this.replace(latest)
    return latest
  }

  add(shipment: TrackedShipment) {
    const {value} = this.shipments
    // What was saved is not all that there is.
    if (value) this.shipments.set([shipment, ...value.filter(({orderId}) => orderId !== shipment.orderId)])
    this.take(shipment)
  }

  /** The same shipment in the place of what was known of it. */
  take(changed: TrackedShipment) {
    this.replace(changed)
    if (this.shown?.orderId === changed.orderId) this.opened.set(changed)
  }

  /** In the list, where it is one of those. */
  private replace(changed: TrackedShipment) {
    const {value, answeredAt} = this.shipments
    if (!value || !this.find(changed.orderId)) return
    const others = value.map(shipment => (shipment.orderId === changed.orderId ? changed : shipment))
    this.shipments.set(
      others.filter(({visible}) => visible),
      answeredAt,
    )
  }
}

export const tracking = perUser(() => new TrackingStore())
