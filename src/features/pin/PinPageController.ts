import {makeAutoObservable, runInAction} from 'mobx'
import {WalletSessionCredentials} from '@/network/wallet'
import {userDataState} from '@/session/appState'
import {getBiometricPreference} from '@/session/keys/biometricPreference'
import {deletePinSavedLocally} from '@/session/keys/sessionKeys'
import {settleIdentityCheck} from '@/session/keys/walletSession'
import {perUser} from '@/session/perUser'
import {retrieveBiometricPin} from './biometricPin'
import {checkPin, type PinMethod} from './checkPin'
import {createNewPin} from './newPin'
import {deleteBiometricPin, getBiometricPin, savePinLocally} from './savedPin'
import {afterKey, lastDotMs} from './typing'

/** "invalid" means that the wallet's session is closed. */
export type PinResult =
  | {pinStatus: 'valid'; pin: string; /** Created on this page. */ isNew?: boolean}
  | {pinStatus: 'invalid' | 'cancel'; pin: ''}

/** Which PIN counts after the user has created a new one. */
const whichPin = {
  running: 'Tu PIN nuevo servirá cuando validemos tu identidad. Mientras tanto, usa el anterior.',
  refused: 'No pudimos validar tu identidad para tu PIN nuevo. Usa el anterior.',
  ready: 'Validamos tu identidad. Ingresa tu PIN nuevo.',
}
const shortPinHint = 'Si tu PIN tiene 4 dígitos, ingrésalos y espera un momento.'
/** How long the page waits for a fifth digit if the PIN may have four or six. */
const shortPin = perUser(() => ({waitMs: 3000}))
const wrongPin = 'El pin ingresado no coincide.'
const noConnection = 'Error inesperado, compruebe su conexión a internet'

export class PinPageController {
  entered = ''
  isChecking = false
  /** Error of the last check, until the next key. */
  errorText = ''
  attemptsLeft: number | undefined = undefined
  hasBiometrics = false
  private newPin: keyof typeof whichPin | undefined = undefined
  /** Token of the session for whose PIN the page asks. */
  private session = WalletSessionCredentials.walletSessionToken
  private sessionPinLength = WalletSessionCredentials.pinLength
  private finishing: ReturnType<typeof setTimeout> | undefined = undefined
  private isNew = false
  /** The user has neither typed anything nor left. */
  private isUntouched = true
  private hasLeft = false

  constructor(private settle: (result: PinResult) => void) {
    makeAutoObservable<this, 'finishing'>(this, {finishing: false}, {autoBind: true})
  }

  /**
   * Digits of the PIN. For a session that an earlier version of the app has stored, the user's record tells them, but the
   * record of the last start may be older than the session: then the PIN has four or six, and this is `undefined`.
   */
  private get knownPinLength() {
    if (this.sessionPinLength) return this.sessionPinLength
    const {versionSesionOrvelPay: version} = userDataState.current
    if (version === 1) return 6
    // A user who has typed a fifth digit knows better.
    return version !== null && userDataState.isAnswered && this.entered.length <= 4 ? 4 : undefined
  }

  get pinLength() {
    return this.knownPinLength ?? 6
  }

  get hints() {
    return [...(this.newPin ? [whichPin[this.newPin]] : []), ...(this.knownPinLength ? [] : [shortPinHint])]
  }

  onKey(key: string) {
    if (this.isChecking || this.entered.length === this.pinLength) return
    this.enter(afterKey(this.entered, key))
    if (this.entered.length === this.pinLength) this.finishing = setTimeout(this.finish, lastDotMs)
    else if (this.entered.length === 4) this.finishing = setTimeout(this.finish, shortPin().waitMs)
  }

  private finish() {
    // The length may have become known meanwhile.
    if (this.entered.length === (this.knownPinLength ?? this.entered.length)) void this.validatePin(this.entered, 'pin')
  }

  async validatePin(pin: string, method: PinMethod) {
    if (this.isChecking || this.hasLeft) return
    this.isChecking = true
    const isStored = method === 'biometria'
    // While the new PIN waits for the identity check, the page asks for the old one. The check may have passed since.
    const oldSession = this.newPin === 'running' ? this.session : undefined
    const verdict = await checkPin(pin, method, isStored ? WalletSessionCredentials.walletSessionToken : oldSession)
    // Four digits may have been the first of six, typed slowly.
    if (verdict.kind === 'wrong' && pin.length === 4) shortPin().waitMs = 12_000
    if (this.hasLeft) return
    if (verdict.kind === 'right') {
      await savePinLocally(pin)
      return this.settle({pinStatus: 'valid', pin, isNew: this.isNew})
    }
    await deletePinSavedLocally()
    if (verdict.kind === 'closed') return this.settle({pinStatus: 'invalid', pin: ''})
    if (verdict.kind === 'wrong' && isStored) await deleteBiometricPin()
    runInAction(() => {
      this.isChecking = false
      this.enter('')
      if (verdict.kind === 'unanswered') this.errorText = noConnection
      else if (verdict.kind === 'wrong' && verdict.attemptsLeft === undefined) this.errorText = wrongPin
      else if (verdict.kind === 'wrong') this.attemptsLeft = verdict.attemptsLeft
    })
    await this.loadPinState()
  }

  async open() {
    await this.loadPinState()
    if (this.hasBiometrics && this.isUntouched) await this.unlockByBiometrics()
  }

  /** Finds out which PIN counts: a new one may have been accepted, or refused, after the user had left. */
  private async loadPinState() {
    const check = await settleIdentityCheck()
    const {isPinNew, pinLength, walletSessionToken} = WalletSessionCredentials
    const canUnlock = (await getBiometricPreference()) && !!(await getBiometricPin())
    runInAction(() => {
      this.newPin = check === 'running' ? check : check ? 'refused' : isPinNew ? 'ready' : undefined
      this.session = walletSessionToken
      this.sessionPinLength = pinLength
      this.hasBiometrics = canUnlock
    })
  }

  async unlockByBiometrics() {
    const pin = await retrieveBiometricPin()
    if (pin) await this.validatePin(pin, 'biometria')
  }

  /** "Olvidé mi PIN": this page stays open below, and takes the new PIN afterwards. */
  async recover() {
    this.enter('')
    const isNew = !!(await createNewPin())
    runInAction(() => (this.isNew ||= isNew))
    await this.loadPinState()
  }

  cancel() {
    this.settle({pinStatus: 'cancel', pin: ''})
  }

  /** The page is closed: the result of a running check is ignored. */
  leave() {
    this.hasLeft = true
    this.isUntouched = false
  }

  private enter(digits: string) {
    clearTimeout(this.finishing)
    this.isUntouched = false
    this.entered = digits
    this.errorText = ''
    this.attemptsLeft = undefined
  }
}
