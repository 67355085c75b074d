import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {isOpen, replaceRoute, returnToRoute, type RouteName} from '@/design/navigation'
import {perUser} from '@/session/perUser'
import type {AccountTypeEnum} from '@/values/enumerations'
import {hook} from '@/values/hook'
import type {BankOption} from './bankAccounts/BankAccountPicks'
import {fetchWalletHome, type WalletHomeFailure, type WalletOptions} from './walletApi'
import {emptyWalletAccount, type AmountLimit, type WalletHomeInfo} from './walletData'

export type WalletRefresh = 'ready' | WalletHomeFailure

const limitsBeforeLoading = {
  tefCuentaPropia: {minimo: 1, maximo: 500_000, firstMax: 0},
  tefTercero: {minimo: 1, maximo: 500_000, firstMax: 0},
  transferenciasinternas: {minimo: 1, maximo: 500_000, firstMax: 0},
  recargas: {minimo: 3000, maximo: 150_000, firstMax: 0},
  recargasCredito: {minimo: 3000, maximo: 30_000, firstMax: 0},
  abonoEfectivo: {minimo: 1, maximo: 100_000, firstMax: 0},
  retiroEfectivo: {minimo: 1, maximo: 30_000, firstMax: 0},
} satisfies Record<keyof WalletHomeInfo['configuracion']['limites'], AmountLimit>

/** What every screen of the wallet draws from. */
export class WalletStore {
  /** The last answer; one that fails leaves it as it was. */
  home: WalletHomeInfo | undefined = undefined
  answeredAt: Date | undefined = undefined
  isLoading = false
  /** The last question brought nothing: what is shown may be old. */
  hasFailed = false
  /** The card that the last top-up came from; the favourite is offered anew whenever the wallet is entered. */
  topUpCard: string | undefined = undefined
  /** Whose money is meant on the wallet's screens: the person's own, until they go to their business's account. */
  private chosen: AccountTypeEnum = 'natural'
  private asked = 0
  private shown = 0

  constructor(private readonly fetch = fetchWalletHome) {
    makeAutoObservable<this, 'asked' | 'shown' | 'fetch'>(
      this,
      {home: observableRef, asked: false, shown: false, fetch: false},
      {autoBind: true},
    )
  }

  get accounts() {
    return this.home?.cuentas ?? []
  }

  get personalAccount() {
    return this.accounts.find(({tipoCuenta}) => tipoCuenta === 'natural')
  }

  get businessAccount() {
    return this.accounts.find(({tipoCuenta}) => tipoCuenta === 'comercio')
  }

  /** Empty before the first answer. */
  get account() {
    return (this.chosen === 'comercio' && this.businessAccount) || this.personalAccount || emptyWalletAccount
  }

  get limits() {
    return this.home?.configuracion.limites ?? limitsBeforeLoading
  }

  get banks(): BankOption[] {
    return (this.home?.configuracion.listaBancos ?? []).map(({urlImagenBanco: imageUrl, ...bank}) => ({
      ...bank,
      imageUrl,
    }))
  }

  chooseTopUpCard(code: string | undefined) {
    this.topUpCard = code
  }

  chooseAccount(kind: AccountTypeEnum) {
    this.chosen = kind
  }

  async refresh(options: WalletOptions = {}): Promise<WalletRefresh> {
    const question = ++this.asked
    this.isLoading = true
    const answer = await this.fetch({showLoading: false, ...options})
    runInAction(() => {
      if (question === this.asked) {
        this.isLoading = false
        this.hasFailed = typeof answer === 'string'
      }
      // The answer to a later question may be there already.
      if (typeof answer !== 'string' && question > this.shown) this.show(answer, question)
    })
    return typeof answer === 'string' ? answer : 'ready'
  }

  private show(home: WalletHomeInfo, question: number) {
    this.shown = question
    this.home = home
    this.answeredAt = new Date()
  }
}

export const wallet = perUser(() => new WalletStore())

/** The person's own home looks after more than its figures. */
export const backAtHome = hook()

/** The home of a business has nothing but figures: that a session is over is told by the person's own. */
export async function reloadBusinessHome(options?: WalletOptions): Promise<WalletRefresh> {
  const outcome = await wallet().refresh(options)
  if (outcome === 'closed') void backAtHome.run()
  return outcome
}

/** The end of everything that has moved money: back to the home of the account that it was about, with the new balance. */
export function returnToWalletHome(): void {
  const {account} = wallet()
  const business = '/orvelpay/negocio' as RouteName
  const home = account.tipoCuenta === 'comercio' && isOpen(business) ? business : '/orvelpay'
  // One that opens anew fills itself.
  if (!isOpen(home)) return replaceRoute('/orvelpay')
  returnToRoute(home)
  void (home === business ? reloadBusinessHome() : backAtHome.run())
}
