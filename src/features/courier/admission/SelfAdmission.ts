import {makeAutoObservable} from 'mobx'
import {generateTransactionId} from '@/network/transactionId'
import type {ScannedOrder} from './admissionApi'

const maxOrders = 10

/** The paid parcels that the user is about to put into a mailbox. */
export class SelfAdmission {
  orders: ScannedOrder[] = []
  /** The mailbox's id. */
  pointId = ''
  transactionId = ''
  /**
   * All ids that were sent for this cart, the latest last. Parcels may have been admitted though the response was lost.
   */
  sentIds: string[] = []
  /** All parcels that were sent with these ids. */
  sentOrders: ScannedOrder[] = []

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  start(order: ScannedOrder, pointId: string) {
    this.pointId = pointId
    this.sentIds = []
    this.sentOrders = []
    this.setOrders([order])
  }

  /** Changes the cart and creates a new id, because an id is only valid for one set of parcels. */
  private setOrders(orders: ScannedOrder[]) {
    this.orders = orders
    this.transactionId = generateTransactionId()
  }

  noteSent() {
    this.sentIds = [...this.sentIds.filter(id => id !== this.transactionId), this.transactionId]
    this.sentOrders = [...this.sentOrders.filter(({orderId}) => !this.has(orderId)), ...this.orders]
  }

  get isFull() {
    return this.orders.length >= maxOrders
  }

  /** Finds a parcel by its number or its scanned code. */
  has(code: string) {
    return this.orders.some(({orderId, scannedCode}) => orderId === code || scannedCode === code)
  }

  add(order: ScannedOrder) {
    this.setOrders([...this.orders, order])
  }

  remove({orderId}: ScannedOrder) {
    this.setOrders(this.orders.filter(order => order.orderId !== orderId))
  }
}
