import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {CarouselController} from '../../design/lists/CarouselController'
import {showMessage} from '../../design/dialogs'
import {isOpen} from '../../design/navigation'
import {perUser} from '../../session/perUser'
import type {TabCode} from '../../values/enumerations'
import {latestOnly} from '../../values/latest'
import {fetchHistory, type TransactionHistory} from './historyApi'
import {buildHistoryMonths, type HistoryMonth} from './months'
import {sumUp} from './summaries'

/** What the person bought, month by month. */
export class TransactionHistoryController {
  months = buildHistoryMonths()
  month = this.months.at(-1)!
  tab: TabCode = 'transaction'
  /** All months; what an earlier visit has brought is shown while it is fetched again. */
  private history: TransactionHistory | undefined = undefined
  hasFailed = false
  /** Given since. */
  private grades = new Map<string, number>()
  readonly summaryCarousel = new CarouselController()
  private readonly latest = latestOnly()

  constructor(private readonly fetch = fetchHistory) {
    makeAutoObservable<this, 'grades' | 'history' | 'latest' | 'fetch'>(
      this,
      {
        months: observableRef,
        month: observableRef,
        history: observableRef,
        grades: true,
        latest: false,
        fetch: false,
        summaryCarousel: false,
      },
      {autoBind: true},
    )
  }

  /** Of the chosen month; nothing before the first answer. */
  get purchases() {
    return this.history?.purchases(this.month).map(purchase => {
      const nota = this.grades.get(purchase.codigoTx)
      return nota === undefined ? purchase : {...purchase, evaluacion: {nota}}
    })
  }

  get movements() {
    return this.history?.movements(this.month)
  }

  get entries() {
    return this.tab === 'point' ? this.movements : this.purchases
  }

  get summaries() {
    return this.history?.summaries.map(summary => sumUp(summary, this.purchases ?? []))
  }

  /** Always comes back to the present month. */
  async load() {
    this.months = buildHistoryMonths()
    this.chooseMonth(this.months.at(-1)!)
    this.hasFailed = false
    const answer = await this.latest(this.fetch())
    if (!answer) return
    if (typeof answer === 'object') return runInAction(() => (this.history = answer))
    runInAction(() => (this.hasFailed = !this.history))
    if (answer === 'failed' && isOpen('/transaction_history')) {
      await showMessage({message: failureText, primaryLabel: 'Entendido'})
    }
  }

  chooseMonth(month: HistoryMonth) {
    this.month = month
    void this.summaryCarousel.firstPage()
  }

  chooseTab(tab: TabCode) {
    this.tab = tab
  }

  /** Shows the grade that the person has just given, without asking the back end again. */
  applyRating(codigoTx: string, nota: number) {
    this.grades.set(codigoTx, nota)
  }
}

export const transactionHistory = perUser(() => new TransactionHistoryController())

const failureText =
  '😕 Lo sentimos ha ocurrido un error obteniendo los datos de tu historial de transacciones, por favor revisa tu conexión'
