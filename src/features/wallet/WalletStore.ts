import {makeAutoObservable} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {isOpen, replaceRoute, returnToRoute, type RouteName} from '@/design/navigation'
import {perUser} from '@/session/perUser'
import type {AccountTypeEnum} from '@/values/enumerations'
import {hook} from '@/values/hook'
import type {BankOption} from './bankAccounts/BankAccountPicks'
import {fetchWalletHome, type WalletHomeFailure} from './walletApi'
import {defaultLimits, emptyWalletAccount, type WalletHomeInfo} from './walletData'

export type WalletRefresh = 'ready' | WalletHomeFailure

/** What every screen of the wallet draws from. */
export class WalletStore {
  readonly told: Loadable<WalletHomeInfo, WalletHomeFailure>
  /** The card that the last top-up came from; the favourite is offered anew whenever the wallet is entered. */
  topUpCard: string | undefined = undefined
  /** Whose money is meant on the wallet's screens: the person's own, until they go to their business's account. */
  private chosen: AccountTypeEnum = 'natural'

  constructor(fetch = fetchWalletHome) {
    this.told = new Loadable(async () => {
      const answer = await fetch()
      return typeof answer === 'string' ? new Failed(answer) : answer
    })
    makeAutoObservable(this, {told: false}, {autoBind: true})
  }

  get home() {
    return this.told.value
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
    return this.home?.configuracion.limites ?? defaultLimits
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

  async refresh(): Promise<WalletRefresh> {
    return (await this.told.load()) ? 'ready' : (this.told.reason ?? 'unanswered')
  }
}

export const wallet = perUser(() => new WalletStore())

/** The person's own home looks after more than its figures. */
export const backAtHome = hook()

/** For pages that show nothing but figures: that a session is over is told by the person's own home. */
export async function reloadFigures(): Promise<WalletRefresh> {
  const outcome = await wallet().refresh()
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
  void (home === business ? reloadFigures() : backAtHome.run())
}
