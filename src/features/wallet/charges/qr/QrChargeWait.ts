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
    this.secondsLeft = charge.tiempo_caducidad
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
    // Compares times, because timers are paused while the phone sleeps.
    const end = Date.now() + this.charge.tiempo_caducidad * 1000
    this.timer = setInterval(() => this.tick(Math.round((end - Date.now()) / 1000)), 1000)
    this.polling = poll(this.ask, {every: 1000})
    return this.stop
  }

  private stop() {
    clearInterval(this.timer)
    this.polling?.stop()
  }

  private tick(left: number) {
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
