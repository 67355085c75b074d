import {makeAutoObservable, runInAction} from 'mobx'
import {tellFailure} from '@/network/change'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {heldPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {withMethod} from '@/session/payments/words'
import {canPay, isCard, wireMethodOf, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {executeWalletOutflow} from '../../operations/executeWalletOutflow'
import {wallet} from '../../WalletStore'

const fixedAmounts = [5000, 15_000, 30_000]

/** Debit and prepaid cards have a higher limit than credit cards. */
export const isDebitLikeMethod = ({name}: PaymentMethod) => /redcompra|prepago/i.test(name)

const ranks = ['Prepago', 'RedCompra']

/** Sorts prepaid cards first, then debit cards, and keeps the order of all others. */
function sortCardsForTopUp(methods: readonly PaymentMethod[]): PaymentMethod[] {
  const rankOf = ({name}: PaymentMethod) => (ranks.includes(name) ? ranks.indexOf(name) : ranks.length)
  return [...methods].sort((one, other) => rankOf(one) - rankOf(other))
}

/** Amount and card of a top-up. */
export class CardTopUp {
  pesos = 0
  /** An amount that the user has typed. */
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

  /** Limits of one top-up with the chosen card. */
  get limit() {
    const {recargas, recargasCredito} = wallet().limits
    return this.method && isDebitLikeMethod(this.method) ? recargas : recargasCredito
  }

  get canConfirm(): boolean {
    const {minimo, maximo} = this.limit
    return canPay('walletTopUp', this.method) && minimo <= this.pesos && this.pesos <= maximo
  }

  /** Loads the cards, because not every page before this one does. */
  async load() {
    await fetchPaymentMethods()
    this.hold()
  }

  /** Keeps the card that the user has seen, also when another one becomes the favourite. */
  private hold() {
    this.chosen ??= this.method
  }

  /** `isNew` if the user has just added the card, perhaps for the amount that they have chosen. */
  choose(method: PaymentMethod, {isNew = false} = {}) {
    this.chosen = method
    wallet().chooseTopUpCard(method.code)
    // Another card has other limits.
    if (!isNew || !this.canConfirm) this.clearAmount()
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
    const {personalAccount} = wallet()
    if (!personalAccount) {
      await tellFailure({kind: 'lost'})
      return undefined
    }
    const outcome = await executeWalletOutflow({
      type: 'add',
      operation: 'gateway_ingresosmotorpagodravi_crear',
      // One item for all cards, so that a repetition with another card is recognised.
      what: 'saldo',
      pesos,
      words: withMethod(method),
      staysHere,
      data: {
        // Cards can only top up the personal account.
        cuentaId: personalAccount.cuentaId,
        ...wireMethodOf(method),
        subTipoFormaPago: /^(redcompra|prepago)$/i.test(method.name) ? 'debito' : 'credito',
      },
    })
    if (outcome.kind === 'done') runInAction(() => this.clearAmount())
    return outcome
  }
}
