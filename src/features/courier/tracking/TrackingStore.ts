import {makeAutoObservable, runInAction} from 'mobx'
import {perUser} from '../../../session/perUser'
import type {OrdersPageTab} from '../../../values/enumerations'
import {showCourierNotice} from '../courierNotice'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrder, fetchTrackingOrders, updateTrackingOrder, type TrackingChanges} from './trackingApi'

export const loadFailed = 'Hubo un problema al obtener tus seguimientos.'
const updateFailed = 'Hubo un error al actualizar tu seguimiento, intentalo de nuevo más tarde.'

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
    const {changes} = this
    const {data} = await fetchTrackingOrders(options)
    // What has changed meanwhile may not be in it.
    if (data && changes !== this.changes) return this.load(options)
    if (data) this.setShipments(data)
    else {
      runInAction(() => (this.areMissing = !this.shipments))
      showCourierNotice(loadFailed)
    }
    return !!data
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
    const {data} = await fetchTrackingOrder(orderId, {showLoader: false})
    if (data && this.shown.orderId === orderId) this.show(data)
  }

  add(shipment: TrackedShipment) {
    this.setShipments([shipment, ...(this.shipments ?? []).filter(({orderId}) => orderId !== shipment.orderId)])
    this.take(shipment)
  }

  /** The same shipment in the place of what was known of it. */
  private take(changed: TrackedShipment) {
    this.changes++
    const replace = (shipment: TrackedShipment) => (shipment.orderId === changed.orderId ? changed : shipment)
    this.shipments = this.shipments?.map(replace).filter(({visible}) => visible)
    this.shown &&= replace(this.shown)
  }

  /** False when it could not be saved; the person has been told, and everything is as before. */
  async change(shipment: TrackedShipment, changes: TrackingChanges, options?: {showLoader?: boolean}) {
    const {data} = await updateTrackingOrder(shipment, changes, options)
    if (data) this.take(data)
    else showCourierNotice(updateFailed)
    return !!data
  }

  /** The star answers at once, and goes back when that could not be saved. */
  async toggleFavourite(shipment: TrackedShipment): Promise<boolean> {
    const isFavorite = !shipment.isFavorite
    this.take({...shipment, isFavorite})
    const isSaved = await this.change(shipment, {isFavorite}, {showLoader: false})
    if (!isSaved) this.take(shipment)
    return isSaved
  }

  async stopFollowing(shipment: TrackedShipment): Promise<boolean> {
    const isDone = await this.change(shipment, {visible: false})
    if (isDone) showCourierNotice('Has eliminado el seguimiento', 'success')
    return isDone
  }
}

export const tracking = perUser(() => new TrackingStore())
