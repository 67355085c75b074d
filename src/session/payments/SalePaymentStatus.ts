import {makeAutoObservable, observableRef} from 'mobx'
import {log} from '@/platform/log'
import type {PaymentFlow} from '@/values/enumerations'
import {payOnce, type Payment} from './payment'
import {askAgain} from './recall'
import type {PaymentAdapter} from './paymentAdapter'
import type {SaleClosing, SaleOutcome, SaleRefusal} from './saleAdapter'

/** What the person sees of a payment that is under way. */
export class SalePaymentStatus {
  /** `unknown`: the money may have moved, but nobody has told so in time. */
  status: 'processing' | 'ok' | 'nok' | 'unknown' = 'processing'
  /** What the back end says of it, one line after the other. */
  message = ''
  /** The back end is at it. */
  isTaken = false
  /** Of the paid sale: with it its receipt can be had. */
  closing: SaleClosing | undefined = undefined
  /** Asks once more what has become of it, and pays nothing. */
  askAgain: () => unknown = () => {}
  private last = ''

  private refusal: SaleRefusal | undefined = undefined

  constructor(
    readonly mode: PaymentFlow,
    /** The try before this one. */
    private readonly former?: SalePaymentStatus,
  ) {
    makeAutoObservable<this, 'former'>(
      this,
      {mode: false, former: false, closing: observableRef, askAgain: false},
      {autoBind: true},
    )
  }

  /** A sale that is turned down twice for the same reason, before any bank has heard of it, can't be paid in any way. */
  get isHopeless(): boolean {
    const [last, before] = [this.refusal, this.former?.refusal]
    return last?.code !== undefined && before?.code !== undefined && last.message === before.message
  }

  /** Pays, and hands the end to `tell`, also the one that is only found out by asking again. */
  async pay<Order>(
    adapter: PaymentAdapter<Order, SaleClosing, SaleRefusal>,
    payment: Payment<Order, SaleClosing, SaleRefusal>,
    tell: (outcome: SaleOutcome) => unknown,
  ) {
    const {what, onState} = payment
    this.askAgain = () => this.follow(askAgain(adapter, what), tell)
    const paying = payOnce(adapter, {
      ...payment,
      onState: state => {
        onState?.(state)
        if (state.kind === 'taken') this.isTaken = true
        // The message that comes with a handle is not meant for the user.
        if (state.kind === 'nothing' || (state.kind === 'taken' && !state.handle)) this.addMessage(state.message)
      },
    })
    await this.follow(paying, tell)
  }

  /** Nobody may be left on a page that waits for ever. */
  private async follow(end: Promise<SaleOutcome>, tell: (outcome: SaleOutcome) => unknown) {
    this.status = 'processing'
    this.message = this.last = ''
    try {
      await tell(await end)
    } catch (error) {
      log.error('[SalePaymentStatus] ', error)
      this.end('unknown')
    }
  }

  private addMessage(message = '') {
    if (!message || message === this.last) return
    this.last = message
    this.message = this.message ? `${this.message}\n ${message}` : message
  }

  end(status: 'ok' | 'nok' | 'unknown', message = '') {
    this.status = status
    this.message = message
  }

  refuse(refusal: SaleRefusal) {
    this.refusal = refusal
    this.end('nok', refusal.message)
  }

  close(closing: SaleClosing) {
    this.closing = closing
    this.end('ok', closing.message)
  }
}
