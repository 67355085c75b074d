import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert} from '@/design/dialogs'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {walletAccount} from '@/session/payments/paymentMethods'
import {perUser} from '@/session/perUser'
import type {BalanceStatusEnum} from '@/values/enumerations'
import {requestPinFromUser} from '@/features/pin'
import {wallet} from '../WalletStore'

/** The wallet's balance where something else is paid: hidden until its owner asks for it. */
export class BalanceView {
  lock: BalanceStatusEnum = 'locked'
  /** Whether the wallet can pay is being asked for. */
  isAsking = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get accountState() {
    return walletAccount().state
  }

  get balance() {
    return wallet().personalAccount?.cuentaSaldo
  }

  /** Each checkout begins with a hidden balance, and asks whether the wallet can still pay. */
  async refreshAccountState() {
    this.lock = 'locked'
    this.isAsking = true
    const account = walletAccount()
    const isTold = await fetchPaymentMethods()
    runInAction(() => {
      this.isAsking = false
      if (!isTold) account.state = 'REFRESH'
    })
  }

  /** Shows or hides it; after a failure it is asked for once more. */
  toggle() {
    if (this.lock === 'loading') return undefined
    if (this.lock !== 'unlocked') return this.unlock()
    this.lock = 'locked'
    return undefined
  }

  /** Loads the balance again after a payment, unless it is hidden. */
  async refreshIfUnlocked() {
    if (this.accountState === 'ACTIVA' && this.lock === 'unlocked') await this.load()
  }

  private async unlock() {
    this.lock = 'loading'
    const {pinStatus} = await requestPinFromUser()
    if (pinStatus === 'valid') return this.load()
    runInAction(() => (this.lock = pinStatus === 'cancel' ? 'locked' : 'error'))
  }

  private async load() {
    const outcome = await wallet().refresh()
    if (outcome === 'cancelled') return runInAction(() => (this.lock = 'locked'))
    const isReady = outcome === 'ready'
    if (!isReady) {
      await showAlert({
        kind: 'error',
        title: 'Ups! Tuvimos un problema',
        message: '😕  ¡Lo sentimos! Ha ocurrido un error al consultar el saldo',
        primaryLabel: 'Aceptar',
      })
    }
    runInAction(() => {
      walletAccount().state = (isReady && wallet().personalAccount?.cuentaEstadoOrvel) || 'ACTIVA'
      this.lock = isReady ? 'unlocked' : 'error'
    })
  }
}

export const balanceView = perUser(() => new BalanceView())
