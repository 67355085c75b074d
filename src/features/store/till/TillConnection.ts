import {makeAutoObservable, observableRef} from 'mobx'
import type {Json} from '@/network/http'
import {LiveSession, readLiveFrame} from '@/network/LiveSession'
import {log} from '@/platform/log'
import {readCashierMessage, type CashierPaymentMessage} from './cashierMessage'

/** Follows the sale of a till whose code was scanned, until the sale is closed or the user leaves. */
export class TillConnection {
  /** The latest state of the sale; `undefined` before the till's first message. */
  message: CashierPaymentMessage | undefined = undefined
  /** The reason why no messages arrive. */
  notice = ''
  private readonly session: LiveSession

  constructor(
    readonly tillCode: string,
    scannedAt: number,
    /** Called once, with the closed sale that has to be paid. */
    private readonly onSaleClosed: (message: CashierPaymentMessage) => unknown,
  ) {
    this.session = new LiveSession(tillCode, scannedAt)
    makeAutoObservable<this, 'session' | 'onSaleClosed'>(
      this,
      {tillCode: false, message: observableRef, session: false, onSaleClosed: false},
      {autoBind: true},
    )
  }

  async follow() {
    this.take(await this.session.enrol())
    this.session.follow('eventoCaja', this.take, this.noteSilence)
  }

  private noteSilence(hasEnded: boolean) {
    if (hasEnded) this.giveUp('Perdimos la conexión con la caja. Escanéala otra vez.')
    else this.notice = noConnection
  }

  private take(frame?: Json) {
    if (!frame) return this.noteSilence(false)
    try {
      const {refusal, data} = readLiveFrame(frame, isUnknown)
      if (refusal !== undefined) return this.giveUp(refusal)
      this.notice = ''
      if (!data.estadoCaja) return
      const message = readCashierMessage(data.estadoCaja)
      const {idTransaccion: id, totalAPagar: total, detalleVenta} = message
      const units = new Map<string, number>()
      for (const {codigoProd, cantidad} of detalleVenta) units.set(codigoProd, (units.get(codigoProd) ?? 0) + cantidad)
      if (!this.session.continueSale({id, total, units}, total > 0))
        return this.giveUp('Esta venta ya terminó. Para una nueva, escanea la caja otra vez.')
      this.message = message
    } catch (error) {
      return log.error('[TillConnection] unreadable message: ', error)
    }
    if (this.message.idEstado !== 'VENTA_PENDIENTE_DE_PAGO') return
    this.stop()
    this.onSaleClosed(this.message)
  }

  /** Ends the connection, and shows the reason. */
  giveUp(reason: string) {
    this.notice = reason || noConnection
    this.stop()
  }

  stop() {
    this.session.stop()
  }
}

const noConnection = 'Problemas de conexión'

/** Only "404" means that the till is unknown. With any other code, the state of the sale decides. */
const isUnknown = (code: string) => code === '404'
