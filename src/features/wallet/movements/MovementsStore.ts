import {makeAutoObservable, observableRef} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {fetchShownPayments} from '@/session/payments/recall'
import {byDay} from '@/values/byDay'
import {getSavedPinOrRequest} from '@/features/pin'
import type {HistoryFilter, WalletMovement} from '../walletData'
import {outflowAdapter, outflowPrefix} from '../operations/outflowAdapter'
import {wallet} from '../WalletStore'
import {fetchMovements, isIn} from './movementsApi'
import {isRefundInProcess} from './movementKinds'

export type Month = {month: number; year: number}
export type DayGroup = {day: Date; isToday: boolean; movements: WalletMovement[]}

const thisMonth = (now = new Date()): Month => ({month: now.getMonth() + 1, year: now.getFullYear()})

/** The movements of one account, by month. */
export class MovementsStore {
  accountId = ''
  month = thisMonth()
  /** The movements of the chosen month. */
  readonly movements: Loadable<WalletMovement[]>
  /** `undefined` shows the whole month. */
  filter: HistoryFilter | undefined = undefined

  constructor(fetch = fetchMovements) {
    this.movements = new Loadable(async () => {
      const {accountId, month} = this
      // Asks first: otherwise the list would ask again after a user has cancelled the PIN for the open payments.
      if ((await getSavedPinOrRequest()).pinStatus !== 'valid') return undefined
      return fetchShownPayments(
        outflowAdapter,
        outflowPrefix,
        () => fetch(accountId, month),
        ({order}, movement) => order.data.cuentaId === accountId && isIn(month)(movement),
      )
    })
    makeAutoObservable(this, {movements: false, filter: observableRef}, {autoBind: true})
  }

  get filters(): HistoryFilter[] {
    return wallet().home?.configuracion.filtrosHistorialTransacciones ?? []
  }

  /** The movements that pass the filter. */
  get shown(): WalletMovement[] {
    const {filter, movements} = this
    return (movements.value ?? []).filter(filter ? isOf(filter) : movement => !isRefundInProcess(movement))
  }

  get refundsInProcess() {
    return (this.movements.value ?? []).filter(isRefundInProcess)
  }

  open(accountId: string) {
    this.accountId = accountId
    return this.chooseMonth(this.month)
  }

  chooseMonth(month: Month) {
    this.month = month
    this.movements.forget()
    return this.movements.load()
  }

  chooseFilter(filter?: HistoryFilter) {
    this.filter = filter
  }
}

const isOf =
  ({detalle}: HistoryFilter) =>
  ({transaccionTipo, transaccionSubTipo, cierreEstado}: WalletMovement) =>
    detalle.some(
      kind =>
        kind.transaccionTipo === transaccionTipo &&
        kind.transaccionSubTipo === transaccionSubTipo &&
        kind.cierreEstado === cierreEstado,
    )

/** Groups the movements by day, in the order of the first movement of each day. */
export const groupByDay = (movements: WalletMovement[], now = new Date()): DayGroup[] =>
  byDay(movements, ({transaccionFechaDatetime}) => transaccionFechaDatetime).map(({time, entries}) => ({
    day: time,
    isToday: time.toDateString() === now.toDateString(),
    movements: entries,
  }))

/** Returns the months since the year in which the wallet was opened, the latest first. */
export function monthsSince(createdAt: number | undefined, now = new Date()): {year: number; months: number[]}[] {
  const present = thisMonth(now)
  const opened = createdAt === undefined ? now : new Date(createdAt * 1000)
  const first = Math.min(opened.getFullYear(), present.year)
  return Array.from({length: present.year - first + 1}, (_, back) => {
    const last = back === 0 ? present.month : 12
    return {year: present.year - back, months: Array.from({length: last}, (_, index) => last - index)}
  })
}
