import {makeAutoObservable, observableRef} from 'mobx'
import {userDataState} from '@/session/appState'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {perFlow} from '@/session/perFlow'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {canPay, walletMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {ServiceFee} from '../billRecords'
import {bills} from '../BillsStore'
import {totalOf, type UserAccount} from '../UserAccount'
import {amountsOf} from './amountsOf'

const isOffered = ({kind}: PaymentMethod) => kind === 'wallet' || servicesPayRemoteSettings.cardProcessorAsMethod

/** The accounts of a checkout, their payment method and the price. */
export class CheckoutStore {
  private chosen: PaymentMethod | undefined = undefined
  private readonly openedAt = Date.now()

  constructor(private readonly selected: UserAccount[] = []) {
    makeAutoObservable<this, 'chosen' | 'selected'>(this, {selected: false, chosen: observableRef}, {autoBind: true})
    this.chosen = this.preferredMethod()
  }

  /** The selected accounts, without those that were paid since this checkout was opened, here or on another phone. */
  get accounts() {
    const {paidAt, accounts = []} = bills()
    const settled = accounts.filter(({updatedStatus}) => updatedStatus === 'updatedWithoutChanges')
    return this.selected.filter(
      ({userAccountId: id}) =>
        (paidAt.get(id) ?? 0) < this.openedAt && !settled.some(({userAccountId}) => userAccountId === id),
    )
  }

  get methods(): PaymentMethod[] {
    return userDataState.current.formasDePago
  }

  get wallet(): PaymentMethod | undefined {
    return walletMethod(this.methods)
  }

  /** `undefined` when the chosen method is gone or no longer offered: the user then has to choose again. */
  get selectedMethod(): PaymentMethod | undefined {
    const held = this.methods.find(({code}) => code === this.chosen?.code)
    return held && isOffered(held) ? held : undefined
  }

  get isWallet() {
    return this.selectedMethod?.kind === 'wallet'
  }

  get canPay() {
    return !!this.accounts.length && !!this.fee && canPay('bills', this.selectedMethod)
  }

  get fee(): ServiceFee | undefined {
    return bills().fees?.[this.isWallet ? 'BILLETERA' : 'ONECLICK']
  }

  get subtotal() {
    return totalOf(this.accounts)
  }

  /** Added up bill by bill, because each fee is rounded down to whole pesos. */
  get totals() {
    const {fee} = this
    if (!fee) return undefined
    const lines = this.accounts.map(({monto}) => amountsOf(monto, fee))
    const sum = (key: keyof (typeof lines)[number]) => lines.reduce((total, line) => total + line[key], 0)
    return {fee: sum('monto_comision'), discount: sum('monto_descuento_comision'), total: sum('monto')}
  }

  /** The price that the user pays, `undefined` as long as the fee is unknown. Only cards pay a fee. */
  get amount() {
    return this.isWallet || !servicesPayRemoteSettings.cardProcessorAsMethod ? this.subtotal : this.totals?.total
  }

  selectMethod(method: PaymentMethod | undefined) {
    this.chosen = method
  }

  /** Returns the favourite method if it can pay bills now, else the wallet. */
  private preferredMethod(): PaymentMethod | undefined {
    const able = this.methods.filter(method => canPay('bills', method) && isOffered(method))
    const favourite = able.find(method => isFavouritePaymentMethod(method))
    return favourite ?? walletMethod(able) ?? able[0] ?? this.wallet ?? this.methods[0]
  }
}

export const checkout = perFlow(() => new CheckoutStore())
