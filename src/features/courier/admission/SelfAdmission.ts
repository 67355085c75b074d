import {makeAutoObservable} from 'mobx'
import {generateTransactionId} from '@/network/transactionId'
import type {ScannedOrder} from './admissionApi'

const maxOrders = 10

/** The parcels that somebody is about to put into a mailbox, in one go. */
export class SelfAdmission {
  orders: ScannedOrder[] = []
  /** Of the mailbox. */
  pointId = ''
  transactionId = ''
  /** All that were sent for this cart, the latest last: an answer may have been lost after parcels were taken. */
  sentIds: string[] = []
  /** All that were sent with them. */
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

  /** Other parcels are another admission: an id counts once. */
  private setOrders(orders: ScannedOrder[]) {
    this.orders = orders
    this.transactionId = generateTransactionId()
  }

  noteSent() {
    this.sentIds = [...this.sentIds.filter(id => id !== this.transactionId), this.transactionId]
    this.sentOrders = [...new Set([...this.sentOrders, ...this.orders])]
  }

  get isFull() {
    return this.orders.length >= maxOrders
  }

  /** By its number, or by the code that was read for it. */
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
