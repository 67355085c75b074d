import {makeAutoObservable} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {closeRoute, currentPageName, isOpen, returnToRoute, type RouteName} from '@/design/navigation'
import {perUser} from '@/session/perUser'
import type {AccountTypeEnum} from '@/values/enumerations'
import {hook} from '@/values/hook'
import type {BankOption} from './bankAccounts/BankAccountPicks'
import {fetchWalletHome, type WalletHomeFailure} from './walletApi'
import {defaultLimits, emptyWalletAccount, type WalletHomeInfo} from './walletData'

export type WalletRefresh = 'ready' | WalletHomeFailure

/** The data that all screens of the wallet show. */
export class WalletStore {
  readonly told: Loadable<WalletHomeInfo, WalletHomeFailure>
  /** The card of the last top-up. Entering the wallet clears it, so that the favourite is offered again. */
  topUpCard: string | undefined = undefined
  /** The kind of account that the wallet's screens show. The user can switch to that of their business. */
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
    return (this.home?.cuentas ?? []).filter(account => !!account)
  }

  /** Whether all accounts could be read. If not, the user may have an account that is missing here. */
  get areAllAccountsKnown() {
    return !!this.home?.cuentas.every(account => account)
  }

  get personalAccount() {
    return this.accounts.find(({tipoCuenta}) => tipoCuenta === 'natural')
  }

  get businessAccount() {
    return this.accounts.find(({tipoCuenta}) => tipoCuenta === 'comercio')
  }

  /** The account that the wallet's screens show; an empty one before the first response. */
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

/** Called when the home of the personal account has to load its data again. */
export const backAtHome = hook()

/** Loads the balances again. If the session has ended, the home of the personal account tells the user. */
export async function reloadFigures(): Promise<WalletRefresh> {
  const outcome = await wallet().refresh()
  if (outcome === 'closed') void backAtHome.run()
  return outcome
}

/**
 * Returns to the home of the open account after money has moved, and loads the new balance. Never opens a closed wallet:
 * a cancelled PIN closes its pages, and their flows go on as after a tap.
 */
export function returnToWalletHome(): void {
  const {account} = wallet()
  const business = '/orvelpay/negocio' as RouteName
  const home = account.tipoCuenta === 'comercio' && isOpen(business) ? business : '/orvelpay'
  if (isOpen(home)) {
    returnToRoute(home)
    void (home === business ? reloadFigures() : backAtHome.run())
  } else if (currentPageName()?.startsWith('/orvelpay')) closeRoute()
}
