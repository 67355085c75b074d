import {makeAutoObservable} from 'mobx'
import {poll, type Poll} from '@/network/poll'
import {AmplitudService} from '@/platform/analytics'
import {minutesAndSeconds} from '@/values/dates'
import {getSavedPinOrAsk} from '@/features/pin'
import {readOwnCharge, type QrCharge} from './qrChargesApi'

/** From a code that is shown to the money, or to the end of its time. */
export class QrChargeWait {
  /** `asking`: its time is over, and nobody has said yet whether it was paid before. */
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

  /** The result ends it. */
  start(): () => void {
    // A phone that sleeps does not tick.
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
    // What was answered before says nothing of the last seconds.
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

  /** Whoever does not give their PIN is not asked for it again: the code only runs out. */
  private async readOnce() {
    this.pin ??= getSavedPinOrAsk().then(({pinStatus, pin}) => (pinStatus === 'valid' ? pin : undefined))
    const pin = await this.pin
    return pin === undefined ? 'unpaid' : this.read(this.charge.mensajeId, pin)
  }
}
