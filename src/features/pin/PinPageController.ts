import {makeAutoObservable, runInAction} from 'mobx'
import {WalletSessionCredentials} from '@/network/wallet'
import {userDataState} from '@/session/appState'
import {getBiometricPreference} from '@/session/keys/biometricPreference'
import {deletePinSavedLocally} from '@/session/keys/sessionKeys'
import {takeIdentityCheckState} from '@/session/keys/walletSession'
import {retrieveBiometricPin} from './biometricPin'
import {checkPin, type PinMethod} from './checkPin'
import {createNewPin} from './newPin'
import {savePinLocally} from './savedPin'
import {afterKey, lastDotMs} from './typing'

/** "invalid" means that the wallet's session is closed. */
export type PinResult =
  | {pinStatus: 'valid'; pin: string; /** Created on this page. */ isNew?: boolean}
  | {pinStatus: 'invalid' | 'cancel'; pin: ''}

const whichPin = {
  running: 'Tu PIN nuevo servirá cuando validemos tu identidad. Mientras tanto, usa el anterior.',
  refused: 'No pudimos validar tu identidad para tu PIN nuevo. Usa el anterior.',
}
const wrongPin = 'El pin ingresado no coincide.'
const noConnection = 'Error inesperado, compruebe su conexión a internet'

/**
 * After a start from stored data, the wallet's session may not be loaded yet: then the version in the user's record
 * counts.
 */
const currentPinLength = () =>
  (WalletSessionCredentials.sessionVersion ?? userDataState.current.versionSesionOrvelPay) === 1 ? 6 : 4

export class PinPageController {
  pinLength = currentPinLength()
  entered = ''
  isChecking = false
  /** Error of the last check, until the next key. */
  errorText = ''
  attemptsLeft: number | undefined = undefined
  hasBiometrics = false
  hints: string[] = []
  private isNew = false
  private hasLeft = false

  constructor(private settle: (result: PinResult) => void) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  onKey(key: string) {
    if (this.isChecking || this.entered.length === this.pinLength) return
    this.enter(afterKey(this.entered, key))
    if (this.entered.length === this.pinLength) setTimeout(this.finish, lastDotMs)
  }

  private finish() {
    // "Olvidé mi PIN" has cleared the entry meanwhile.
    if (this.entered) void this.validatePin(this.entered, 'pin')
  }

  async validatePin(pin: string, method: PinMethod) {
    if (this.isChecking || this.hasLeft) return
    this.isChecking = true
    const verdict = await checkPin(pin, method)
    if (this.hasLeft) return
    if (verdict.kind === 'right') {
      await savePinLocally(pin)
      return this.settle({pinStatus: 'valid', pin, isNew: this.isNew})
    }
    await deletePinSavedLocally()
    if (verdict.kind === 'closed') return this.settle({pinStatus: 'invalid', pin: ''})
    runInAction(() => {
      this.isChecking = false
      this.enter('')
      if (verdict.kind !== 'wrong') this.errorText = noConnection
      else if (verdict.attemptsLeft === undefined) this.errorText = wrongPin
      else this.attemptsLeft = verdict.attemptsLeft
    })
  }

  async open() {
    void this.tellValidPin()
    await this.readBiometrics()
    if (this.hasBiometrics) await this.unlockByBiometrics()
  }

  /** Tells a user who has left before the wallet had accepted their new PIN which PIN is valid now. */
  private async tellValidPin() {
    const news = await takeIdentityCheckState()
    runInAction(() => {
      this.hints = news ? [whichPin[news === 'running' ? news : 'refused']] : []
      this.pinLength = currentPinLength()
    })
  }

  private async readBiometrics() {
    const isOn = await getBiometricPreference()
    runInAction(() => (this.hasBiometrics = isOn))
  }

  async unlockByBiometrics() {
    const pin = await retrieveBiometricPin()
    if (pin) await this.validatePin(pin, 'biometria')
  }

  /** "Olvidé mi PIN": this page stays open below, and takes the new PIN afterwards. */
  async recover() {
    this.enter('')
    const isNew = !!(await createNewPin())
    void this.tellValidPin()
    if (!isNew) return
    runInAction(() => (this.isNew = true))
    await this.readBiometrics()
  }

  cancel() {
    this.settle({pinStatus: 'cancel', pin: ''})
  }

  /** The page is closed: the result of a running check is ignored. */
  leave() {
    this.hasLeft = true
  }

  private enter(digits: string) {
    this.entered = digits
    this.errorText = ''
    this.attemptsLeft = undefined
  }
}
