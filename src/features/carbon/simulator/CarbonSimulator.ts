import {makeAutoObservable, runInAction} from 'mobx'
import {AmplitudService} from '@/platform/analytics'
import {pause} from '@/values/pause'
import {withThousandsDots} from '@/values/thousands'
import {clientShareFor, co2eFor} from '../carbonCalculator'
import {loadCarbonEquivalences, type CarbonEquivalence} from '../equivalences'

const minimum = 1000
const tooLow = `El monto debe ser mayor o igual a $${withThousandsDots(minimum)}`

/** Calculates what the user pays to compensate a purchase of fuel, and the compensated emissions. */
export class CarbonSimulator {
  fuel = ''
  /** Formatted, for example "30.000". */
  amount = ''
  amountError: string | undefined = undefined
  result: CarbonEquivalence[] | undefined = undefined
  calculating = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  private get pesos() {
    return Number(this.amount.replaceAll('.', ''))
  }

  get clientShare() {
    return this.result ? clientShareFor(this.fuel, this.pesos) : 0
  }

  get kilograms() {
    return co2eFor(this.fuel, this.pesos)
  }

  typeAmount(typed: string) {
    const digits = typed.replace(/\D/g, '').slice(0, 6)
    this.amount = digits && withThousandsDots(Number(digits))
    if (!digits || this.pesos >= minimum) this.amountError = undefined
  }

  chooseFuel(fuel: string) {
    this.fuel = fuel
    this.simulate()
  }

  /** Submitting an empty field shows an error; leaving it does not. */
  submitAmount() {
    if (!this.amount) this.amountError = tooLow
  }

  /** Called when the user leaves the amount or chooses a fuel. */
  simulate() {
    if (!this.amount) return
    this.amountError = this.pesos < minimum ? tooLow : undefined
    if (this.amountError || !this.fuel) return
    void this.runSimulation()
    AmplitudService.logEvent('calculoSimulacionCompHuella')
  }

  private async runSimulation() {
    if (this.calculating) return
    this.calculating = true
    await pause(1000)
    runInAction(() => {
      this.result = loadCarbonEquivalences()
      this.calculating = false
    })
  }

  get hasCalculated() {
    return this.calculating || !!this.result
  }
}
