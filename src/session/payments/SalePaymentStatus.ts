import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {log} from '@/platform/log'
import type {PaymentFlow} from '@/values/enumerations'
import {payOnce, type Payment} from './payment'
import {askAgain} from './recall'
import type {PaymentAdapter} from './paymentAdapter'
import type {SaleClosing, SaleOutcome, SaleRefusal} from './saleAdapter'

/** State of a payment at a pump or a till, as its page shows it. */
export class SalePaymentStatus {
  /** `unknown`: the money may have moved, but no response has confirmed it in time. */
  status: 'processing' | 'ok' | 'nok' | 'unknown' = 'processing'
  /** Messages of the back end, one per line. */
  message = ''
  /** The back end has accepted the order. */
  isTaken = false
  /** Nothing was paid, and the page of this payment closes. */
  isNotPaid = false
  /** How the paid sale was closed. The app requests its receipt with this. */
  closing: SaleClosing | undefined = undefined
  /** Requests the state once more, and pays nothing. */
  askAgain: () => unknown = () => {}
  private last = ''

  private refusal: SaleRefusal | undefined = undefined

  constructor(
    readonly mode: PaymentFlow,
    /** The previous attempt to pay the same sale. */
    private readonly former?: SalePaymentStatus,
  ) {
    makeAutoObservable<this, 'former'>(
      this,
      {mode: false, former: false, closing: observableRef, askAgain: false},
      {autoBind: true},
    )
  }

  /**
   * Whether the sale can't be paid at all: the back end refused two orders for the same reason before any bank was
   * asked.
   */
  get isHopeless(): boolean {
    const [last, before] = [this.refusal, this.former?.refusal]
    return last?.code !== undefined && before?.code !== undefined && last.message === before.message
  }

  /** Pays, and calls `tell` with the outcome. Each `askAgain` calls it once more. */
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

  /** Ends with `unknown` on an error: otherwise the page would wait for ever. */
  private async follow(end: Promise<SaleOutcome>, tell: (outcome: SaleOutcome) => unknown) {
    this.status = 'processing'
    this.message = this.last = ''
    try {
      const outcome = await end
      if (outcome.kind === 'notPaid') runInAction(() => (this.isNotPaid = true))
      await tell(outcome)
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
