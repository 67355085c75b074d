import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {userDataState} from '../../../../session/appState'
import {fetchPaymentMethods} from '../../../../session/payments/fetchPaymentMethods'
import {preferredPaymentMethod} from '../../../../session/payments/paymentSelection'
import type {PaymentForm} from '../../../../session/userData'
import {PaymentType} from '../../../../values/enumerations'
import {executeWalletOutflow} from '../../operations/executeWalletOutflow'
import {wallet} from '../../WalletStore'

const fixedAmounts = [5000, 15_000, 30_000]

/** Debit cards may put in more than those that borrow the money. */
export const isDebitLikeMethod = ({descripcion_3: name}: PaymentForm) => /redcompra|prepago/i.test(name)

const ranks = ['Prepago', 'RedCompra']

/** Prepaid cards first, then debit cards, then all others as they were. */
function sortCardsForTopUp(methods: readonly PaymentForm[]): PaymentForm[] {
  const rankOf = ({descripcion_3: name}: PaymentForm) => (ranks.includes(name) ? ranks.indexOf(name) : ranks.length)
  return [...methods].sort((one, other) => rankOf(one) - rankOf(other))
}

/** Putting money in from a card: how much, and which one. */
export class CardTopUp {
  pesos = 0
  /** Typed by the person, beside the fixed ones. */
  ownAmount: number | undefined = undefined
  private chosen: PaymentForm | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'chosen'>(this, {chosen: observableRef}, {autoBind: true})
  }

  get methods(): PaymentForm[] {
    return sortCardsForTopUp(userDataState.current.formasDePago.filter(({TipoFormaPago: kind}) => kind !== 'wallet'))
  }

  get method(): PaymentForm | undefined {
    const isThere = (method?: PaymentForm) =>
      this.methods.find(({CodigoFormaPago: id}) => id === method?.CodigoFormaPago)
    return isThere(this.chosen) ?? preferredPaymentMethod(this.methods)
  }

  get amounts(): number[] {
    return this.ownAmount ? [...fixedAmounts, this.ownAmount] : fixedAmounts
  }

  /** What one top-up may be with the chosen card. */
  get limit() {
    const {recargas, recargasCredito} = wallet().limits
    return this.method && isDebitLikeMethod(this.method) ? recargas : recargasCredito
  }

  get canConfirm(): boolean {
    const {minimo, maximo} = this.limit
    return this.method?.TipoFormaPago === 'oneclick' && minimo <= this.pesos && this.pesos <= maximo
  }

  /** Who comes from a page that never loaded the cards. */
  load = () => fetchPaymentMethods()

  choose(method: PaymentForm) {
    this.chosen = method
    // Another card has other limits.
    this.clearAmount()
  }

  pick(pesos: number) {
    this.pesos = pesos
  }

  setOwnAmount(pesos: number) {
    this.ownAmount = fixedAmounts.includes(pesos) ? undefined : pesos
    this.pesos = pesos
  }

  clearAmount() {
    this.pesos = 0
    this.ownAmount = undefined
  }

  async confirm(staysHere: boolean) {
    const {method, pesos} = this
    if (!method) return undefined
    const outcome = await executeWalletOutflow({
      type: 'add',
      operation: 'gateway_ingresosmotorpagodravi_crear',
      // Another card does not make it another top-up.
      what: 'saldo',
      pesos,
      staysHere,
      data: {
        // Cards fill the person's own account only.
        cuentaId: wallet().personalAccount?.cuentaId,
        idFormaPago: method.CodigoFormaPago,
        tipoFormaPago: PaymentType[method.TipoFormaPago],
        subTipoFormaPago: /^(redcompra|prepago)$/i.test(method.descripcion_3) ? 'debito' : 'credito',
      },
    })
    if (outcome.kind === 'done') runInAction(() => this.clearAmount())
    return outcome
  }
}
