import {makeAutoObservable, runInAction} from 'mobx'
import {resultOf} from '../../../network/operation'
import {perUser} from '../../../session/perUser'
import type {OrdersPageTab} from '../../../values/enumerations'
import {showCourierNotice} from '../courierNotice'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrder, fetchTrackingOrders} from './trackingApi'

export const loadFailed = 'Hubo un problema al obtener tus seguimientos.'

const belongsTo: Record<OrdersPageTab, (shipment: TrackedShipment) => boolean> = {
  all: () => true,
  current: ({delivered}) => !delivered,
  favorites: ({isFavorite}) => isFavorite,
}

/** The shipments that the person follows, and the one that is open. */
export class TrackingStore {
  /** Nothing before the first answer. */
  shipments: TrackedShipment[] | undefined = undefined
  /** They could not be had, and none are known from before. */
  areMissing = false
  tab: OrdersPageTab = 'all'
  shown: TrackedShipment | undefined = undefined
  private changes = 0

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get listed(): TrackedShipment[] {
    return (this.shipments ?? []).filter(belongsTo[this.tab])
  }

  get followsShown() {
    return !!this.shown && this.follows(this.shown)
  }

  private follows({orderId}: TrackedShipment) {
    return !!this.shipments?.some(shipment => shipment.orderId === orderId)
  }

  chooseTab(tab: OrdersPageTab) {
    this.tab = tab
  }

  /** False when they did not come; the person has been told. */
  async load(options?: {showLoader?: boolean}): Promise<boolean> {
    this.areMissing = false
    const isLoaded = !!(await this.refresh(options))
    if (isLoaded) return true
    runInAction(() => (this.areMissing = !this.shipments))
    showCourierNotice(loadFailed)
    return false
  }

  /** What is known stays when nobody answers. */
  async refresh(options: {showLoader?: boolean} = {showLoader: false}): Promise<TrackedShipment[] | undefined> {
    const {changes} = this
    const shipments = resultOf(await fetchTrackingOrders(options))
    // What has changed meanwhile may not be in it.
    if (shipments && changes !== this.changes) return this.refresh(options)
    if (shipments) this.setShipments(shipments)
    return shipments
  }

  private setShipments(shipments: TrackedShipment[]) {
    this.shipments = shipments
  }

  show(shipment: TrackedShipment) {
    this.shown = shipment
    if (this.follows(shipment)) this.take(shipment)
  }

  async refreshShown() {
    if (!this.shown) return
    const {orderId} = this.shown
    const data = resultOf(await fetchTrackingOrder(orderId, {showLoader: false}))
    if (data && this.shown.orderId === orderId) this.show(data)
  }

  add(shipment: TrackedShipment) {
    this.setShipments([shipment, ...(this.shipments ?? []).filter(({orderId}) => orderId !== shipment.orderId)])
    this.take(shipment)
  }

  /** The same shipment in the place of what was known of it. */
  take(changed: TrackedShipment) {
    this.changes++
    const replace = (shipment: TrackedShipment) => (shipment.orderId === changed.orderId ? changed : shipment)
    this.shipments = this.shipments?.map(replace).filter(({visible}) => visible)
    this.shown &&= replace(this.shown)
  }
}

export const tracking = perUser(() => new TrackingStore())
