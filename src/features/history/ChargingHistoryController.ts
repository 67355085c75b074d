/*
 * Keeps the user's charges by month and computes the summary card of a month. `Loadable` calls
 * `fetch`, whose result is a function from a month to its entries, and both `in` and `summaryOf`
 * read through it.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import type {SummaryCard} from '@/design/purchases/SummaryCard'
import {reasonOf, resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import {sumOf} from '@/values/sumOf'
import {pesosOrDash} from '@/values/thousands'
import {fetchCharges, type Charge} from './chargesApi'
import type {ByMonth, HistoryMonth} from './months'

/** The user's charges of electric cars, which are loaded when their tab is first opened. */
export class ChargingHistoryController {
  readonly charges: Loadable<ByMonth<Charge>>
  /** The back end's reason when the charges can't be loaded. */
  complaint = ''

  constructor() {
    this.charges = new Loadable(() => this.fetch())
    // `autoBind` lets methods be passed on as callbacks without losing `this`.
    makeAutoObservable(this, {charges: false}, {autoBind: true})
  }

  in(month: HistoryMonth) {
    return this.charges.value?.(month)
  }

  summaryOf(month: HistoryMonth): SummaryCard {
    // Charges that aren't loaded count as incomplete, so the card shows dashes and not a false
    // zero. A complete month without charges does show 0.
    const {entries, isComplete} = this.in(month) ?? {entries: [], isComplete: false}
    return {
      title: 'Orvel Ambrel',
      logo: 'lib/assets/ambrel.png',
      first: {
        figure: pesosOrDash(isComplete ? sumOf(entries.map(({costoTotal}) => costoTotal)) : undefined),
        label: 'Gastado',
      },
      second: {figure: isComplete ? String(entries.length) : '—', label: 'Transacciones'},
    }
  }

  private async fetch() {
    const answer = await fetchCharges()
    // Code after an `await` is outside any action, hence `runInAction`.
    runInAction(() => (this.complaint = reasonOf(answer)))
    return resultOf(answer)
  }
}

export const chargingHistory = perUser(() => new ChargingHistoryController())
