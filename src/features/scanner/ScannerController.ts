import {makeAutoObservable, runInAction} from 'mobx'
import {showMessage} from '@/design/dialogs'
import type {CameraPermission} from '@/platform/media/barcodes'
import {getCameraPermission, onCameraPermission, requestCameraPermission} from '@/platform/media/camera'
import {log} from '@/platform/log'
import {openAppSettings} from '@/platform/phone/systemSettings'
import type {ScannerOptions} from './ScannerOptions'
import {tellInvalidCode} from './tellInvalidCode'

/** Milliseconds for which the camera must not have seen a code before it is reported again. */
const forgetMs = 1000

/** The state of one scan, from the opening of the scanner until it closes. */
export class ScannerController {
  /** `undefined` until the phone has responded. */
  permissionState: CameraPermission | undefined = undefined
  camera: 'starting' | 'ready' | 'failed' = 'starting'
  /** True while a code is processed. */
  inputLocked = false
  manualCode = ''
  manualSheetOpen = false

  private lastCode = ''
  private forgottenAt = 0
  private isHandling = false
  isClosed = false
  private stopListening = () => {}

  constructor(
    readonly options: ScannerOptions,
    private answer: (code?: string) => void,
  ) {
    makeAutoObservable(this, {options: false}, {autoBind: true})
  }

  get codeValid() {
    return this.manualCode !== '' && this.options.validator(this.manualCode)
  }

  /** True until the camera is ready or has failed. Taps wait for that. */
  get isStarting() {
    return !this.permissionState || (this.permissionState === 'granted' && this.camera === 'starting')
  }

  async startScanning() {
    this.isClosed = false
    this.stopListening = onCameraPermission(this.setPermission)
    this.setPermission(await getCameraPermission())
    if (this.permissionState !== 'granted' && !this.isClosed) this.setPermission(await requestCameraPermission())
  }

  stopScanning() {
    this.isClosed = true
    this.stopListening()
  }

  async requestCameraAccess() {
    this.setPermission(await requestCameraPermission())
    if (this.permissionState === 'granted' || (await openAppSettings())) return
    await showMessage({
      message: 'Permite el uso de la cámara para este sitio en la configuración de tu navegador.',
      primaryLabel: 'Entendido',
    })
  }

  startCamera() {
    this.camera = 'starting'
  }

  onCameraReady() {
    this.camera = 'ready'
    this.holdLastCode()
  }

  onCameraFailed(error: unknown) {
    log.error('[ScannerController] The camera could not be opened', error)
    this.camera = 'failed'
  }

  setManualSheetOpen(isOpen: boolean) {
    this.manualSheetOpen = isOpen
  }

  type(text: string) {
    this.manualCode = text
  }

  close() {
    this.isClosed = true
    this.answer()
  }

  /** Called several times a second with the code that the camera sees. */
  async debounceScannedCode(code: string) {
    const isKnown = code === this.lastCode && Date.now() < this.forgottenAt
    if (isKnown && !this.options.repeats) this.holdLastCode()
    if (isKnown || this.isHandling || this.isClosed || !code.trim()) return
    this.isHandling = true
    await this.handleScannedCode(code)
    this.isHandling = false
    this.lastCode = code
    this.holdLastCode()
  }

  /** Also called when the camera reads again after a pause: the last code may still be before it. */
  holdLastCode() {
    this.forgottenAt = Date.now() + forgetMs
  }

  async handleScannedCode(code: string) {
    const {validator, onCode, invalidCodeTitle, invalidCodeMessage} = this.options
    if (!validator(code)) {
      await tellInvalidCode(invalidCodeTitle, invalidCodeMessage)
      return
    }
    if (!onCode) {
      this.isClosed = true
      return this.answer(code)
    }
    this.inputLocked = true
    try {
      await onCode(code, this.close)
    } catch (error) {
      log.error('[ScannerController] A code could not be dealt with', error)
    }
    runInAction(() => {
      this.inputLocked = false
      this.manualCode = ''
    })
  }

  private setPermission(permission: CameraPermission) {
    if (permission === 'granted' && this.permissionState !== 'granted') this.startCamera()
    this.permissionState = permission
  }
}
