import {makeAutoObservable, runInAction} from 'mobx'
import {FBAppEvents, firebaseGenericTag} from '../../../platform/analytics'
import {userDataState} from '../../../session/appState'
import {pay} from '../../../session/payments/payment'
import {paymentSelection, preferredPaymentMethod} from '../../../session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {
  confirmZumbraPayment,
  defineZumbraPayment,
  type ZumbraReceipt,
  type ZumbraRefusal,
  type ZumbraSale,
} from './zumbraApi'

type Step =
  | {kind: 'choosing' | 'paying' | 'unclear'}
  | {kind: 'paid'; receipt: ZumbraReceipt}
  | ({kind: 'refused'} & ZumbraRefusal)

/** $0 to $3.500 in steps of $50. */
export const tips = Array.from({length: 71}, (_, index) => index * 50)

export class ZumbraPayment {
  step: Step = {kind: 'choosing'}
  tip = 0

  constructor(readonly sale: ZumbraSale) {
    makeAutoObservable(this, {sale: false}, {autoBind: true})
  }

  /** The earlier app knew no wallet. */
  get method(): PaymentMethod | undefined {
    const {method} = paymentSelection()
    return canPay('zumbra', method) ? method : preferredPaymentMethod(this.methods)
  }

  get methods(): PaymentMethod[] {
    return userDataState.current.formasDePago.filter(method => canPay('zumbra', method))
  }

  get total(): number {
    return this.sale.TotalPago + (this.sale.OpcionPropina ? this.tip : 0)
  }

  setTip(pesos: number) {
    this.tip = pesos
  }

  async pay() {
    const {method, tip} = this
    const {CodigoTrx, OpcionPropina} = this.sale
    if (!method) return
    this.step = {kind: 'paying'}
    const order = {CodigoTrx, IdFormaPago: method.code, ...(OpcionPropina && {propina: tip})}
    const outcome = await pay({
      what: `zumbra:${CodigoTrx}`,
      newId: () => String(CodigoTrx),
      send: () => defineZumbraPayment(order),
      ask: () => confirmZumbraPayment(CodigoTrx),
      every: 500,
      silences: {most: 10},
    })
    runInAction(() => {
      if (outcome.kind === 'running') return (this.step = {kind: 'unclear'})
      if (outcome.kind === 'refused' && outcome.refusal.isAtOnce) {
        return (this.step = {kind: 'refused', ...outcome.refusal})
      }
      const event = outcome.kind === 'paid' ? 'pago_zumbra_ok' : 'pago_zumbra_nok'
      firebaseGenericTag(event)
      void FBAppEvents.tagEvent(event)
      return (this.step = outcome.kind === 'paid' ? outcome : {kind: 'refused', ...outcome.refusal})
    })
  }
}
