import {makeAutoObservable, observableRef} from 'mobx'
import {CarouselController} from '@/design/lists/CarouselController'
import {Loadable} from '@/design/loading/Loadable'
import {perUser} from '@/session/perUser'
import type {TabCode} from '@/values/enumerations'
import {fetchHistory, type HistoryPurchase, type TransactionHistory} from './historyApi'
import {buildHistoryMonths, type HistoryMonth, type MonthEntries} from './months'
import {sumUp} from './summaries'

/** The state of the history page: purchases and points of the chosen month. */
export class TransactionHistoryController {
  months = buildHistoryMonths()
  month = this.months.at(-1)!
  tab: TabCode = 'transaction'
  /** All months. The data of an earlier visit is shown while it is loaded again. */
  readonly history: Loadable<TransactionHistory>
  /** Ratings that the user has given since the history was loaded, by `codigoTx`. */
  private grades = new Map<string, number>()
  readonly summaryCarousel = new CarouselController()

  constructor(fetch = fetchHistory) {
    this.history = new Loadable(fetch)
    makeAutoObservable<this, 'grades'>(
      this,
      {months: observableRef, month: observableRef, history: false, grades: true, summaryCarousel: false},
      {autoBind: true},
    )
  }

  /** The purchases of the chosen month; `undefined` before the first response. */
  get purchases(): MonthEntries<HistoryPurchase> | undefined {
    const loaded = this.history.value?.purchases(this.month)
    const entries = loaded?.entries.map(purchase => {
      const nota = this.grades.get(purchase.codigoTx)
      return nota === undefined ? purchase : {...purchase, evaluacion: {nota}}
    })
    return loaded && entries && {...loaded, entries}
  }

  get movements() {
    return this.history.value?.movements(this.month)
  }

  get entries() {
    return (this.tab === 'point' ? this.movements : this.purchases)?.entries
  }

  get summaries() {
    const {purchases} = this
    return purchases && this.history.value?.summaries.map(summary => sumUp(summary, purchases))
  }

  /** Loads the history and returns to the present month. */
  load(): Promise<boolean> {
    this.months = buildHistoryMonths()
    this.chooseMonth(this.months.at(-1)!)
    return this.history.load()
  }

  /** Loads the history after the app was in the background. An earlier month stays chosen. */
  comeBack(): Promise<boolean> {
    if (this.month === this.months.at(-1)) return this.load()
    // A new month may have begun.
    const {month, year} = this.month
    this.months = buildHistoryMonths().map(one => (one.month === month && one.year === year ? this.month : one))
    return this.history.load()
  }

  chooseMonth(month: HistoryMonth) {
    this.month = month
    void this.summaryCarousel.firstPage()
  }

  chooseTab(tab: TabCode) {
    this.tab = tab
  }

  /** Shows a rating that was just saved, without loading the history again. */
  applyRating(codigoTx: string, nota: number) {
    this.grades.set(codigoTx, nota)
  }
}

export const transactionHistory = perUser(() => new TransactionHistoryController())
