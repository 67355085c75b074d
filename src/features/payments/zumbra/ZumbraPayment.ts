/*
 * Holds the state of paying one till sale: the chosen method, the tip and the step that the pages
 * draw. `pay` sets the step to paying, sends the order through `payOnce` and hands the outcome to
 * `tell`; `askAgain` goes the same way without an order, so both end in the same steps. An outcome
 * that is neither paid, refused nor running leads back to choosing, with the method and the tip
 * kept.
 */
import {makeAutoObservable} from 'mobx'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import type {LastMessage} from '@/session/payments/followPayment'
import {payOnce, type OutcomeOfOne} from '@/session/payments/payment'
import {askAgain} from '@/session/payments/recall'
import {heldPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {pesos} from '@/values/thousands'
import type {ZumbraReceipt, ZumbraRefusal, ZumbraSale} from './zumbraApi'
import {nameOfZumbraSale, zumbraAdapter} from './zumbraAdapter'

/**
 * The sale screen draws the sale only while this is 'choosing'; for the other kinds it gives way
 * to the status page.
 */
type Step =
  | {kind: 'choosing' | 'paying'}
  | ({kind: 'unclear'} & LastMessage)
  | {kind: 'paid'; receipt: ZumbraReceipt}
  | ({kind: 'refused'} & ZumbraRefusal)

/** $0 to $3.500 in steps of $50. */
export const tips = Array.from({length: 71}, (_, index) => index * 50)

export class ZumbraPayment {
  step: Step = {kind: 'choosing'}
  tip = 0
  private chosen: PaymentMethod | undefined = undefined

  constructor(readonly sale: ZumbraSale) {
    // `autoBind` is needed because the screens pass `pay`, `askAgain` and `choose` around as bare
    // functions.
    makeAutoObservable(this, {sale: false}, {autoBind: true})
    this.choose(this.method)
  }

  /** The chosen method. Never the wallet, which these tills don't accept. */
  get method(): PaymentMethod | undefined {
    return heldPaymentMethod(this.chosen, this.methods)
  }

  get methods(): PaymentMethod[] {
    return userDataState.current.formasDePago.filter(method => canPay('zumbra', method))
  }

  /**
   * The tip counts only where the sale allows one: 10000 with a tip of 500 gives 10500, or 10000
   * without `OpcionPropina`.
   */
  get total(): number {
    return this.sale.TotalPago + (this.sale.OpcionPropina ? this.tip : 0)
  }

  /**
   * `undefined` keeps the earlier choice, so a picker that returns nothing doesn't clear it.
   */
  choose(method: PaymentMethod | undefined) {
    this.chosen = method ?? this.chosen
  }

  /**
   * Expects one of `tips`, because the wheel finds its row by looking the amount up there.
   */
  setTip(pesos: number) {
    this.tip = pesos
  }

  async pay() {
    // Read once before the wait, so that the order, the total and the words describe the same
    // choice.
    const {method, tip, total, sale} = this
    const {CodigoQr, CodigoTrx, OpcionPropina} = sale
    if (!method) return
    this.step = {kind: 'paying'}
    const outcome = await payOnce(zumbraAdapter, {
      what: nameOfZumbraSale(CodigoTrx),
      id: String(CodigoTrx),
      order: {code: CodigoQr.toUpperCase(), CodigoTrx, IdFormaPago: method.code, ...(OpcionPropina && {propina: tip})},
      total,
      words: paymentInWords(total, tip > 0 && `propina ${pesos(tip)}`, withMethod(method)),
      // A code of these tills belongs to one sale, whose total does not change.
      price: 'fixed',
    })
    this.tell(outcome)
  }

  /** Requests the payment's state, and pays nothing. */
  async askAgain() {
    this.step = {kind: 'paying'}
    this.tell(await askAgain(zumbraAdapter, nameOfZumbraSale(this.sale.CodigoTrx)))
  }

  /**
   * Tags an event for a paid outcome and for a refusal of the payment itself, but not for an order
   * refused at once. The methods are fetched again after either kind of refusal.
   */
  private tell(outcome: OutcomeOfOne<ZumbraReceipt, ZumbraRefusal>) {
    if (outcome.kind === 'paid' || (outcome.kind === 'refused' && !outcome.refusal.isAtOnce)) {
      const event = outcome.kind === 'paid' ? 'pago_zumbra_ok' : 'pago_zumbra_nok'
      firebaseGenericTag(event)
      FBAppEvents.tagEvent(event)
    }
    // The payment may have been refused because the card was removed.
    if (outcome.kind === 'refused') void fetchPaymentMethods()
    if (outcome.kind === 'refused') this.step = {kind: 'refused', ...outcome.refusal}
    else if (outcome.kind === 'paid') this.step = {kind: 'paid', receipt: outcome.receipt}
    else if (outcome.kind === 'running') this.step = {kind: 'unclear', message: outcome.message}
    else this.step = {kind: 'choosing'}
  }
}
