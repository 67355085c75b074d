import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {refreshWalletState} from '@/session/paymentMethods/fetchPaymentMethods'
import {walletAccount} from '@/session/paymentMethods/paymentMethods'
import {perUser} from '@/session/perUser'
import type {BalanceStatusEnum} from '@/values/enumerations'
import {hasSavedPin, requestPinFromUser} from '@/features/pin'
import {wallet, type WalletRefresh} from '../WalletStore'

/** The wallet's balance on the page of a checkout, hidden until the user wants to see it. */
export class BalanceView {
  lock: BalanceStatusEnum = 'locked'

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get balance() {
    return wallet().personalAccount?.cuentaSaldo
  }

  hide() {
    this.lock = 'locked'
  }

  /** Shows or hides the balance. After a failure, loads it again. */
  toggle() {
    if (this.lock === 'loading') return undefined
    if (this.lock !== 'unlocked') return this.unlock()
    this.hide()
    return undefined
  }

  /** Loads the visible balance again after a payment. If that needs the PIN, it is hidden instead. */
  async refreshIfUnlocked() {
    if (walletAccount().state !== 'ACTIVA' || this.lock !== 'unlocked') return
    this.take('unlocked', await wallet().refreshQuietly())
  }

  /**
   * Loads the visible balance again after the user was elsewhere. If that needs the PIN, it is hidden instead. Without a
   * response it stays, unless it lacks a payment.
   */
  async comeBack(returnedAt: number) {
    if (this.lock !== 'unlocked' || wallet().isRequestedSince(returnedAt)) return
    if (!(await hasSavedPin())) return this.hide()
    const outcome = await wallet().refresh()
    if (outcome !== 'unanswered' || wallet().lacksChange) this.take('unlocked', outcome)
  }

  private async unlock() {
    this.lock = 'loading'
    const {pinStatus} = await requestPinFromUser()
    if (pinStatus === 'valid') return this.load()
    // The wallet's session is closed: the checkout has to say so, and offer to open a new one.
    if (pinStatus === 'invalid') void refreshWalletState()
    runInAction(() => (this.lock = pinStatus === 'cancel' ? 'locked' : 'error'))
  }

  private async load() {
    const page = pageInFront()
    const outcome = await wallet().refresh()
    if (outcome !== 'ready' && outcome !== 'cancelled' && page.isInFront) {
      await showAlert({
        kind: 'error',
        title: 'Ups! Tuvimos un problema',
        message: '😕  ¡Lo sentimos! Ha ocurrido un error al consultar el saldo',
        primaryLabel: 'Aceptar',
      })
    }
    this.take('loading', outcome)
  }

  /** Shows the outcome, unless the user has hidden the balance or opened another checkout since `asked`. */
  private take(asked: BalanceStatusEnum, outcome: WalletRefresh) {
    if (this.lock !== asked) return
    if (outcome === 'cancelled') return this.hide()
    const isReady = outcome === 'ready'
    walletAccount().state = (isReady && wallet().personalAccount?.cuentaEstadoOrvel) || 'ACTIVA'
    this.lock = isReady ? 'unlocked' : 'error'
  }
}

export const balanceView = perUser(() => new BalanceView())
