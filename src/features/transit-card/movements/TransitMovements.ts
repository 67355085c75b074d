import {makeAutoObservable, runInAction} from 'mobx'
import {showMessage} from '../../../design/dialogs'
import {fetchTransitMovementsPage, type TransitTopUp} from './movementsApi'

/** So near the end of the list, in points, the next page is asked for. */
const nearEnd = 50

/** The top-ups of one card, a page at a time. */
export class TransitMovements {
  hasMore = true
  isLoadingMore = false

  constructor(
    private readonly cardId: string,
    public movements: TransitTopUp[],
    private readonly fetchPage = fetchTransitMovementsPage,
  ) {
    makeAutoObservable<this, 'cardId' | 'fetchPage'>(this, {cardId: false, fetchPage: false}, {autoBind: true})
  }

  /** Runs on every scroll event. After a failure the next one tries again. */
  async loadMore(pointsToEnd: number) {
    const last = this.movements.at(-1)
    if (!last || !this.hasMore || this.isLoadingMore || pointsToEnd >= nearEnd) return
    this.isLoadingMore = true
    const {error, movements} = await this.fetchPage(this.cardId, last.transaccionFechaUtc)
    runInAction(() => {
      this.movements = [...this.movements, ...movements]
      if (!error && !movements.length) this.hasMore = false
    })
    if (error) await showMessage({message: 'Error al cargar mas elementos', primaryLabel: 'Entendido'})
    runInAction(() => (this.isLoadingMore = false))
  }
}
