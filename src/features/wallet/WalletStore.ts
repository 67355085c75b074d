import {makeAutoObservable} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {closeRoute, currentPageName, openRoutes, returnToRoute} from '@/design/navigation'
import {perUser} from '@/session/perUser'
import {hook} from '@/values/hook'
import {getSavedPinOrRequest, hasSavedPin} from '@/features/pin'
import type {BankOption} from './bankAccounts/BankAccountPicks'
import {fetchWalletHome, type WalletHomeFailure} from './walletApi'
import {defaultLimits, type WalletHomeInfo} from './walletData'

export type WalletRefresh = 'ready' | WalletHomeFailure

/** The data that all screens of the wallet show. */
export class WalletStore {
  readonly homeData: Loadable<WalletHomeInfo, WalletHomeFailure>
  /** Time of the last request. */
  private askedAt = 0
  /** Time of the last change that called `refreshQuietly`. */
  private changedAt = 0
  /** The card of the last top-up. Entering the wallet clears it, so that the favourite is offered again. */
  topUpCard: string | undefined = undefined

  constructor(fetch = fetchWalletHome) {
    this.homeData = new Loadable(async () => {
      this.askedAt = Date.now()
      if (!(await getSavedPinOrRequest()).pin) return new Failed('cancelled')
      // The request is only sent now, and the user may have needed minutes for the PIN.
      this.askedAt = Date.now()
      const answer = await fetch()
      if (answer === 'unanswered') return undefined
      return typeof answer === 'string' ? new Failed(answer) : answer
    })
    makeAutoObservable<this, 'askedAt'>(this, {homeData: false, askedAt: false}, {autoBind: true})
  }

  get home() {
    return this.homeData.value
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

  /** Called when the user has accepted the new terms. Until the data is loaded again, it still asks for them. */
  noteAcceptedTerms() {
    const {home, homeData} = this
    if (!home) return
    const {usuario} = home
    const terms = {...usuario.actualizacionTerminosCondiciones, requiereActualizar: false}
    homeData.set({...home, usuario: {...usuario, actualizacionTerminosCondiciones: terms}}, homeData.answeredAt)
  }

  async refresh(): Promise<WalletRefresh> {
    return (await this.homeData.load()) ? 'ready' : (this.homeData.reason ?? 'unanswered')
  }

  /** Whether money may have moved since the last response. */
  get lacksChange() {
    return this.changedAt >= Number(this.homeData.answeredAt)
  }

  /**
   * Loads the data again in the background after a payment or another change. This never asks for the PIN, which would
   * cover the payment's receipt: without a stored PIN the pages say how old their data is.
   */
  async refreshQuietly(): Promise<WalletRefresh> {
    this.changedAt = Date.now()
    if (await hasSavedPin()) return this.refresh()
    this.homeData.outdate()
    return 'cancelled'
  }

  /** Whether the data was requested since the user returned, for example by the page that led back here. */
  isRequestedSince(returnedAt: number) {
    return this.askedAt > returnedAt - closingMs
  }
}

/** Milliseconds. A page that closes requests the data right before the one below is in front. */
const closingMs = 50

export const wallet = perUser(() => new WalletStore())

/** Called when the home of the personal account has to load its data again. */
export const backAtHome = hook()

/** Loads the balances again. If the session has ended, the home of the personal account tells the user. */
export async function reloadBalances(): Promise<WalletRefresh> {
  const outcome = await wallet().refresh()
  if (outcome === 'closed') void backAtHome.run()
  return outcome
}

/**
 * Returns to the home from which the current page was opened, and loads the new balance. Never opens a closed wallet: a
 * cancelled PIN closes its pages, and their flows go on as after a tap.
 */
export function returnToWalletHome(): void {
  const home = openRoutes().findLast(({name}) => name === '/orvelpay' || name === '/orvelpay/negocio')
  if (home?.name === '/orvelpay/negocio') {
    returnToRoute('/orvelpay/negocio')
    void reloadBalances()
  } else if (home) returnToPersonalHome()
  else if (currentPageName()?.startsWith('/orvelpay')) closeRoute()
}

/** Returns to the home of the personal account, and loads the new balance. */
export function returnToPersonalHome(): void {
  returnToRoute('/orvelpay')
  void backAtHome.run()
}
