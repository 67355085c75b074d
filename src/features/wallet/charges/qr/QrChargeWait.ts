import {makeAutoObservable} from 'mobx'
import {poll, type Poll} from '@/network/poll'
import {AmplitudService} from '@/platform/analytics'
import {minutesAndSeconds} from '@/values/dates'
import {getSavedPinOrAsk} from '@/features/pin'
import {readOwnCharge, type QrCharge} from './qrChargesApi'

/** Waits until the user's QR code is paid or has expired. */
export class QrChargeWait {
  /** `asking`: the code has expired, and it is not known yet whether it was paid before. */
  state: 'shown' | 'asking' | 'paid' | 'expired' = 'shown'
  secondsLeft: number
  private polling: Poll | undefined
  private timer: ReturnType<typeof setInterval> | undefined
  private pin: Promise<string | undefined> | undefined

  constructor(
    private readonly charge: QrCharge,
    private readonly read = readOwnCharge,
  ) {
    this.secondsLeft = Math.max(0, this.countSeconds())
    makeAutoObservable<this, 'charge' | 'read' | 'pin'>(
      this,
      {charge: false, read: false, pin: false},
      {autoBind: true},
    )
  }

  get timeText() {
    return minutesAndSeconds(this.secondsLeft)
  }

  /** Starts polling and the countdown. Returns the function that stops both. */
  start(): () => void {
    this.timer = setInterval(this.tick, 1000)
    // The browser's forward button can open the page again after the code has expired.
    this.tick()
    this.polling = poll(this.ask, {every: 1000})
    return this.stop
  }

  /** Compares times, because timers are paused while the phone sleeps. */
  private countSeconds() {
    return Math.round((this.charge.expiresAt - Date.now()) / 1000)
  }

  private stop() {
    clearInterval(this.timer)
    this.polling?.stop()
  }

  private tick() {
    const left = this.countSeconds()
    if (left >= 0) {
      this.secondsLeft = left
      return
    }
    clearInterval(this.timer)
    this.state = 'asking'
  }

  private async ask() {
    // A request that was sent before the code expired says nothing about its last seconds.
    const isOver = this.state === 'asking'
    const answer = await this.readOnce()
    if (answer === 'unpaid' ? !isOver : !answer) return 'again'
    this.end(answer === 'unpaid' ? 'expired' : 'paid')
    return 'done'
  }

  private end(state: 'expired' | 'paid') {
    this.stop()
    this.state = state
    if (state === 'expired') AmplitudService.logEvent('cobroQRCaducado')
  }

  /** Asks for the PIN once. Without the PIN, the code is shown until it expires. */
  private async readOnce() {
    this.pin ??= getSavedPinOrAsk().then(({pinStatus, pin}) => (pinStatus === 'valid' ? pin : undefined))
    const pin = await this.pin
    return pin === undefined ? 'unpaid' : this.read(this.charge.mensajeId, pin)
  }
}
