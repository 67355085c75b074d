import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {showMessage} from '../../design/dialogs'
import type {SummaryCard} from '../../design/purchases/SummaryCard'
import {perUser} from '../../session/perUser'
import {pesos} from '../../values/thousands'
import {latestOnly} from '../../values/latest'
import {fetchCharges, type Charge} from './chargesApi'
import {isIn, type HistoryMonth} from './months'

/** How the person charged their electric car; it comes with the first look at its list. */
export class ChargingHistoryController {
  private charges: Charge[] | undefined = undefined
  hasFailed = false
  private readonly latest = latestOnly()

  constructor() {
    makeAutoObservable<this, 'charges' | 'latest'>(this, {charges: observableRef, latest: false}, {autoBind: true})
  }

  in(month: HistoryMonth) {
    return this.charges?.filter(({fechaCreacion}) => isIn(month, fechaCreacion))
  }

  summaryOf(month: HistoryMonth): SummaryCard {
    const charges = this.in(month) ?? []
    const spent = charges.reduce((sum, {costoTotal}) => sum + costoTotal, 0)
    return {
      title: 'Orvel Ambrel',
      logo: 'lib/assets/ambrel.png',
      first: {figure: pesos(spent), label: 'Gastado'},
      second: {figure: String(charges.length), label: 'Transacciones'},
    }
  }

  async load() {
    this.hasFailed = false
    const answer = await this.latest(fetchCharges())
    if (!answer) return
    runInAction(() => {
      if (answer.kind === 'answer') this.charges = answer.data
      else this.hasFailed = !this.charges
    })
    if (answer.kind === 'refused' && answer.message) {
      await showMessage({message: answer.message, primaryLabel: 'Aceptar'})
    }
  }
}

export const chargingHistory = perUser(() => new ChargingHistoryController())
