import {makeAutoObservable, runInAction} from 'mobx'
import {poll, type Poll} from '../../../../network/poll'
import {AmplitudService} from '../../../../platform/analytics'
import {minutesAndSeconds} from '../../../../values/dates'
import {getSavedPinOrAsk} from '../../../pin'
import {readPaidCharge, type QrCharge, type QrChargeDetails} from './qrChargesApi'

/** From a code that is shown to the money, or to the end of its time. */
export class QrChargeWait {
  state: 'shown' | 'paid' | 'expired' = 'shown'
  secondsLeft: number
  private polling: Poll | undefined
  private timer: ReturnType<typeof setInterval> | undefined
  private pin: Promise<string | undefined> | undefined

  constructor(
    private readonly charge: QrCharge,
    private readonly read = readPaidCharge,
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
    this.stop()
    void this.expire()
  }

  private async ask() {
    const paid = await this.readOnce()
    if (!paid || this.state !== 'shown') return 'again'
    this.take()
    return 'done'
  }

  /** Somebody may have paid in the last second. */
  private async expire() {
    const paid = await this.readOnce().catch(() => undefined)
    if (this.state !== 'shown') return
    if (paid) return this.take()
    void AmplitudService.logEvent('cobroQRCaducado')
    runInAction(() => (this.state = 'expired'))
  }

  private take() {
    this.stop()
    this.state = 'paid'
  }

  /** Whoever does not give their PIN is not asked for it again: the code only runs out. */
  private async readOnce(): Promise<QrChargeDetails | undefined> {
    this.pin ??= getSavedPinOrAsk().then(({pinStatus, pin}) => (pinStatus === 'valid' ? pin : undefined))
    const pin = await this.pin
    return pin === undefined ? undefined : this.read(this.charge.mensajeId, pin)
  }
}
