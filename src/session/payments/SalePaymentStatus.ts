import {makeAutoObservable, observableRef} from 'mobx'
import {log} from '../../platform/log'
import type {PaymentFlow} from '../../values/enumerations'
import type {SaleClosing} from './paySale'

/** What the person sees of a payment that is under way. */
export class SalePaymentStatus {
  /** `unknown`: the money may have moved, but nobody has told so in time. */
  status: 'processing' | 'ok' | 'nok' | 'unknown' = 'processing'
  /** What the back end says of it, one line after the other. */
  message = ''
  /** Of the paid sale: with it its receipt can be had. */
  closing: SaleClosing | undefined = undefined
  /** Asks once more what has become of it. */
  askAgain: () => unknown = () => {}
  private last = ''

  constructor(readonly mode: PaymentFlow) {
    makeAutoObservable(this, {mode: false, closing: observableRef, askAgain: false}, {autoBind: true})
  }

  /** Runs the payment to its end. Nobody may be left on a page that waits for ever. */
  async follow(pay: () => Promise<unknown>) {
    this.askAgain = () => this.follow(pay)
    this.status = 'processing'
    this.message = this.last = ''
    try {
      await pay()
    } catch (error) {
      log.error('[SalePaymentStatus] ', error)
      this.end('unknown')
    }
  }

  addMessage(message: string) {
    if (!message || message === this.last) return
    this.last = message
    this.message = this.message ? `${this.message}\n ${message}` : message
  }

  end(status: 'ok' | 'nok' | 'unknown', message = this.last) {
    this.status = status
    this.message = message
  }

  close(closing: SaleClosing) {
    this.closing = closing
    this.end('ok')
  }
}
