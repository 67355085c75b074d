import {makeAutoObservable} from 'mobx'
import {pageInFront} from '@/design/pageHandle'
import {AmplitudService} from '@/platform/analytics'
import {perFlow} from '@/session/perFlow'
import type {SimulationType} from '@/values/enumerations'
import {typedAmount, withThousandsDots} from '@/values/thousands'
import {parseAmountText} from '../amounts'
import {showProblem, showRemittancesMessage} from '../MessagePage'
import {destinationKey, type DestinationOption, type Simulation} from '../remittanceRecords'
import {getSimulation} from '../remittancesApi'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'

export type Quote = {kind: 'standby'} | {kind: 'loading'} | {kind: 'completed'; simulation: Simulation; at: number}

/** Exchange rates change, so an older price is requested again before the user pays it. */
const freshMs = 5 * 60_000

const longest = {sent: 7, received: 10}

/** A transfer that the user prepares: its destination, the amount to send or to be received, and the price. */
export class SendMoneyState {
  option = remittances().defaultOption
  /** Pesos. Both amounts are stored as they are shown, with dots. */
  sent = ''
  received = ''
  quote: Quote = {kind: 'standby'}
  /** An empty field only counts as too low once the user has typed in it. */
  private wasSentTyped = false
  private request = 0

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Cash in Venezuela is only paid out in fixed amounts. */
  get hasFixedAmounts() {
    const fixed = remittances().options.find(
      option => option.pais_destino === 'VEN' && option.modalidad_destino === 'cashPickup',
    )
    return !!fixed && !!this.option && destinationKey(fixed) === destinationKey(this.option)
  }

  /** Whether the user has typed the amount to be received. The amount to send then follows from the price. */
  get isArrivalChosen() {
    return !!this.received && !this.wasSentTyped
  }

  get limitMessage() {
    if (!this.option || !this.wasSentTyped) return ''
    const {monto_minimo: least, monto_maximo: most} = this.option
    const pesos = parseAmountText(this.sent)
    if (least !== undefined && pesos < least) return `Monto mínimo de envío $${withThousandsDots(least)}`
    return most !== undefined && pesos > most ? `Monto máximo de envío $${withThousandsDots(most)}` : ''
  }

  get canSimulate() {
    if (this.quote.kind === 'loading') return false
    return this.sent ? parseAmountText(this.sent) > 0 && !this.limitMessage : parseAmountText(this.received) > 0
  }

  /** Clears amounts and price, and ignores a price that is being requested. */
  resetSimulation() {
    this.request++
    this.sent = ''
    this.received = ''
    this.wasSentTyped = false
    this.quote = {kind: 'standby'}
  }

  /** Sets one amount and clears the other, which follows from the price. */
  type(field: 'sent' | 'received', text: string) {
    const amount = typedAmount(text, longest[field])
    if (amount === undefined) return
    this.resetSimulation()
    this[field] = amount
    this.wasSentTyped = field === 'sent'
  }

  /** Choosing the same destination again keeps the amounts. */
  selectDestination(option: DestinationOption) {
    const isSame = !!this.option && destinationKey(option) === destinationKey(this.option)
    this.option = option
    if (!isSame) this.resetSimulation()
  }

  selectFixedAmount(amount: number): Promise<void> {
    this.type('received', String(amount))
    return this.simulate()
  }

  async simulate(): Promise<void> {
    const {option} = this
    if (!option || !this.canSimulate) return
    const request = ++this.request
    const page = pageInFront()
    this.quote = {kind: 'loading'}
    const answer = await this.askPrice(option)
    if (request !== this.request) return
    if (answer.kind === 'answer') return this.complete(answer.data, option)
    this.fail()
    if (!(await page.isBackInFront()) || request !== this.request) return
    const reason = answer.kind === 'refused' && answer.code === '400' && answer.message
    await (reason ? showRemittancesMessage(reason) : showProblem())
  }

  /**
   * Returns the price, after updating one that is old. Without a response the old one stays, which may still be valid.
   * Returns `undefined` if there is no price yet.
   */
  async freshenQuote(): Promise<Simulation | undefined> {
    const {quote, option} = this
    if (quote.kind !== 'completed') return undefined
    if (!option || Date.now() - quote.at < freshMs) return quote.simulation
    const answer = await this.askPrice(option)
    if (answer.kind !== 'answer') return quote.simulation
    if (quote === this.quote) this.complete(answer.data, option)
    return answer.data
  }

  /** Drops the price and keeps the amount that the user has typed. */
  forgetPrice() {
    const {typed} = this
    this.type(typed, this[typed])
  }

  private get typed() {
    return this.isArrivalChosen ? 'received' : 'sent'
  }

  private askPrice(option: DestinationOption) {
    const type: SimulationType = this.isArrivalChosen ? 'toOrigin' : 'fromOrigin'
    return getSimulation(option, parseAmountText(this[this.typed]), type)
  }

  private fail() {
    this.quote = {kind: 'standby'}
  }

  private complete(simulation: Simulation, option: DestinationOption) {
    const {typed} = this
    logSimulation(simulation, parseAmountText(this[typed]), option)
    this.quote = {kind: 'completed', simulation, at: Date.now()}
    if (typed === 'sent') this.received = simulation.monto_recibe
    else this.sent = simulation.monto
  }
}

function logSimulation(simulation: Simulation, monto: number, option: DestinationOption) {
  const modalidad = destinationKey(option)
  tagRemittanceButton('remTrx_boton_servicioSimulacion', 'remTrx', {monto, modalidad})
  const {cantidad_a_convertir: monto_a_convertir, ...others} = simulation
  AmplitudService.logEvent('respuestaSimulacionRemesas', {
    respuesta_simulacion: {...others, monto_a_convertir},
    pais_destino: option.pais_destino,
    modalidad_destino: modalidad,
    monto_origen: simulation.monto,
    monto_destino: simulation.monto_recibe,
  })
}

export const sendMoney = perFlow(() => new SendMoneyState())
