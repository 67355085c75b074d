import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import type {SummaryCard} from '@/design/purchases/SummaryCard'
import {reasonOf, resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import {pesos} from '@/values/thousands'
import {fetchCharges, type Charge} from './chargesApi'
import {isIn, type HistoryMonth} from './months'

/** How the person charged their electric car; it comes with the first look at its list. */
export class ChargingHistoryController {
  readonly charges: Loadable<Charge[]>
  /** What the back end says where it tells none. */
  complaint = ''

  constructor() {
    this.charges = new Loadable(() => this.fetch())
    makeAutoObservable(this, {charges: false}, {autoBind: true})
  }

  in(month: HistoryMonth) {
    return this.charges.value?.filter(({fechaCreacion}) => isIn(month, fechaCreacion))
  }

  summaryOf(month: HistoryMonth): SummaryCard {
    const charges = this.in(month) ?? []
    const paid = charges.filter(({transaccionEstadoPago}) => transaccionEstadoPago !== 'NO_COBRADO')
    const spent = paid.reduce((sum, {costoTotal}) => sum + costoTotal, 0)
    return {
      title: 'Orvel Ambrel',
      logo: 'lib/assets/ambrel.png',
      first: {figure: pesos(spent), label: 'Gastado'},
      second: {figure: String(charges.length), label: 'Transacciones'},
    }
  }

  private async fetch() {
    const answer = await fetchCharges()
    runInAction(() => (this.complaint = reasonOf(answer)))
    return resultOf(answer)
  }
}

export const chargingHistory = perUser(() => new ChargingHistoryController())
