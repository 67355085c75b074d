import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {isFavouritePaymentMethod} from '@/session/payments/paymentSelection'
import {perUser} from '@/session/perUser'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {canPay, walletMethod, type PaymentMethod} from '@/session/payments/paymentMethods'
import type {ServiceFee} from '../billRecords'
import {bills} from '../BillsStore'
import type {UserAccount} from '../UserAccount'
import {amountsOf} from './amountsOf'

/** What is being paid, with what, and what that costs. */
export class CheckoutStore {
  accounts: UserAccount[] = []
  selectedMethod: PaymentMethod | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get methods(): PaymentMethod[] {
    return userDataState.current.formasDePago
  }

  get wallet(): PaymentMethod | undefined {
    return walletMethod(this.methods)
  }

  get isWallet() {
    return this.selectedMethod?.kind === 'wallet'
  }

  get canPay() {
    return canPay('bills', this.selectedMethod)
  }

  get fee(): ServiceFee {
    return bills().fees[this.isWallet ? 'BILLETERA' : 'ONECLICK']
  }

  get subtotal() {
    return this.accounts.reduce((sum, {monto}) => sum + monto, 0)
  }

  /** Each bill has its own fee, cut to whole pesos. */
  get totals() {
    const lines = this.accounts.map(({monto}) => amountsOf(monto, this.fee))
    const sum = (key: keyof (typeof lines)[number]) => lines.reduce((total, line) => total + line[key], 0)
    return {fee: sum('monto_comision'), discount: sum('monto_descuento_comision'), total: sum('monto')}
  }

  /** The wallet pays no fee. */
  get amount() {
    return this.isWallet ? this.subtotal : this.totals.total
  }

  begin(accounts: UserAccount[]) {
    this.accounts = accounts
    this.selectedMethod = this.preferredMethod()
  }

  selectMethod(method: PaymentMethod | undefined) {
    this.selectedMethod = method
  }

  /** Of those that can pay bills now: the favourite, else the wallet. */
  private preferredMethod(): PaymentMethod | undefined {
    const {cardProcessorAsMethod: takesCards} = servicesPayRemoteSettings
    const able = this.methods.filter(method => canPay('bills', method) && (takesCards || method.kind === 'wallet'))
    const favourite = able.find(method => isFavouritePaymentMethod(method))
    return favourite ?? walletMethod(able) ?? able[0] ?? this.wallet ?? this.methods[0]
  }
}

export const checkout = perUser(() => new CheckoutStore())
