import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {perUser} from '../../../session/perUser'
import {byDay} from '../../../values/byDay'
import {loading, settled, type Loadable} from '../../../values/loadable'
import {latestOnly} from '../../../values/latest'
import type {HistoryFilter, WalletMovement} from '../walletData'
import {wallet} from '../WalletStore'
import {fetchMovements} from './movementsApi'
import {isRefundInProcess} from './movementKinds'

export type Month = {month: number; year: number}
export type DayGroup = {day: Date; isToday: boolean; movements: WalletMovement[]}

const thisMonth = (now = new Date()): Month => ({month: now.getMonth() + 1, year: now.getFullYear()})

/** The movements of one account, a month at a time. */
export class MovementsStore {
  accountId = ''
  month = thisMonth()
  /** Of the chosen month. */
  movements: Loadable<WalletMovement[]> = loading()
  /** The whole month where there is none. */
  filter: HistoryFilter | undefined = undefined
  private readonly latest = latestOnly()

  constructor(private readonly fetch = fetchMovements) {
    makeAutoObservable<this, 'latest' | 'fetch'>(
      this,
      {movements: observableRef, filter: observableRef, latest: false, fetch: false},
      {autoBind: true},
    )
  }

  get filters(): HistoryFilter[] {
    return wallet().home?.configuracion.filtrosHistorialTransacciones ?? []
  }

  get groups(): DayGroup[] {
    const {filter, movements} = this
    return groupByDay((movements.value ?? []).filter(filter ? isOf(filter) : movement => !isRefundInProcess(movement)))
  }

  get refundsInProcess() {
    return (this.movements.value ?? []).filter(isRefundInProcess)
  }

  /** Begins with the present month. */
  open(accountId: string) {
    this.accountId = accountId
    this.filter = undefined
    return this.chooseMonth(thisMonth())
  }

  chooseMonth(month: Month) {
    this.month = month
    this.movements = loading()
    return this.load()
  }

  chooseFilter(filter?: HistoryFilter) {
    this.filter = filter
  }

  async load() {
    this.movements = loading(this.movements)
    const answer = await this.latest(this.fetch(this.accountId, this.month))
    if (!answer) return
    runInAction(() => (this.movements = settled(answer === 'failed' ? undefined : answer, this.movements)))
  }
}

export const walletMovements = perUser(() => new MovementsStore())

const isOf =
  ({detalle}: HistoryFilter) =>
  ({transaccionTipo, transaccionSubTipo, cierreEstado}: WalletMovement) =>
    detalle.some(
      kind =>
        kind.transaccionTipo === transaccionTipo &&
        kind.transaccionSubTipo === transaccionSubTipo &&
        kind.cierreEstado === cierreEstado,
    )

/** Days in the order in which they come first, whatever comes between. */
export const groupByDay = (movements: WalletMovement[], now = new Date()): DayGroup[] =>
  byDay(movements, ({transaccionFechaDatetime}) => transaccionFechaDatetime).map(({time, entries}) => ({
    day: time,
    isToday: time.toDateString() === now.toDateString(),
    movements: entries,
  }))

/** From the year in which the wallet was opened to the present month, the latest first. */
export function monthsSince(createdAt: number, now = new Date()): {year: number; months: number[]}[] {
  const present = thisMonth(now)
  const first = Math.min(new Date(createdAt * 1000).getFullYear(), present.year)
  return Array.from({length: present.year - first + 1}, (_, back) => {
    const last = back === 0 ? present.month : 12
    return {year: present.year - back, months: Array.from({length: last}, (_, index) => last - index)}
  })
}
