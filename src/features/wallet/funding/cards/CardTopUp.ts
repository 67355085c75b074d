import {makeAutoObservable, runInAction} from 'mobx'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {heldPaymentMethod} from '@/session/payments/paymentSelection'
import {withMethod} from '@/session/payments/words'
import {canPay, isCard, wireMethodOf, type PaymentMethod} from '@/session/payments/paymentMethods'
import {executeWalletOutflow} from '../../operations/executeWalletOutflow'
import {wallet} from '../../WalletStore'

const fixedAmounts = [5000, 15_000, 30_000]

/** Debit cards may put in more than those that borrow the money. */
export const isDebitLikeMethod = ({name}: PaymentMethod) => /redcompra|prepago/i.test(name)

const ranks = ['Prepago', 'RedCompra']

/** Prepaid cards first, then debit cards, then all others as they were. */
function sortCardsForTopUp(methods: readonly PaymentMethod[]): PaymentMethod[] {
  const rankOf = ({name}: PaymentMethod) => (ranks.includes(name) ? ranks.indexOf(name) : ranks.length)
  return [...methods].sort((one, other) => rankOf(one) - rankOf(other))
}

/** Putting money in from a card: how much, and which one. */
export class CardTopUp {
  pesos = 0
  /** Typed by the person, beside the fixed ones. */
  ownAmount: number | undefined = undefined
  private chosen: PaymentMethod | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get methods(): PaymentMethod[] {
    return sortCardsForTopUp(userDataState.current.formasDePago.filter(isCard))
  }

  get method(): PaymentMethod | undefined {
    const {methods} = this
    const last = methods.find(({code}) => code === wallet().topUpCard)
    return heldPaymentMethod(this.chosen ?? last, methods)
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
    return canPay('walletTopUp', this.method) && minimo <= this.pesos && this.pesos <= maximo
  }

  /** For who comes from a page that never loaded the cards. */
  async load() {
    await fetchPaymentMethods()
    this.hold()
  }

  /** What the person has seen, or chosen an amount for, stays, whatever becomes the favourite. */
  private hold() {
    this.chosen ??= this.method
  }

  choose(method: PaymentMethod) {
    this.chosen = method
    wallet().chooseTopUpCard(method.code)
    // Another card has other limits.
    this.clearAmount()
  }

  pick(pesos: number) {
    this.hold()
    this.pesos = pesos
  }

  setOwnAmount(pesos: number) {
    this.ownAmount = fixedAmounts.includes(pesos) ? undefined : pesos
    this.pick(pesos)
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
      words: withMethod(method),
      staysHere,
      data: {
        // Cards fill the person's own account only.
        cuentaId: wallet().personalAccount?.cuentaId,
        ...wireMethodOf(method),
        subTipoFormaPago: /^(redcompra|prepago)$/i.test(method.name) ? 'debito' : 'credito',
      },
    })
    if (outcome.kind === 'done') runInAction(() => this.clearAmount())
    return outcome
  }
}
