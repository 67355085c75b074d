import {makeAutoObservable} from 'mobx'
import type {AccountDebt, DebtQueryResult, SavedAccount, ServiceCompany} from './billRecords'

export type AccountUpdateStatus =
  | 'updating'
  /** There is a debt. */
  | 'updated'
  /** There is no debt. */
  | 'updatedWithoutChanges'
  /** A payment is in process, so the debt can't be paid now. */
  | 'beingPaid'
  /** The company can't be reached. */
  | 'notUpdated'
  /** The company doesn't know the account. */
  | 'error'

/** Milliseconds. After this long the company may have issued a new bill. */
const maxKnownMs = 3_600_000

/** An account of the user at a company. */
export class UserAccount {
  alias: string
  accountName: string
  debts: AccountDebt[] = []
  updatedStatus: AccountUpdateStatus = 'updated'
  isSelected = true
  isPaidRecently = false
  /** Whether the list of debts is expanded. */
  showsDebts = false
  private total = 0
  private chosenDebtId = ''
  /** The last known status, while the debt is shown as `updating`. */
  private knownStatus: AccountUpdateStatus = 'updated'
  /** When the company last responded, or the list was loaded. */
  private knownAt = Date.now()
  private renamedAt = 0
  /** The debt query whose response is awaited. */
  private query: symbol | undefined = undefined

  constructor(private record: SavedAccount) {
    this.alias = record.alias
    this.accountName = record.convenio_nombre
    this.takeDebts(record)
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Creates an account from the response to a debt query. */
  static found(result: DebtQueryResult) {
    const account = new UserAccount(result.account)
    account.takeAnswer(result)
    return account
  }

  get userAccountId() {
    return this.record.convenio_id_usuario_id_identifier_value
  }

  get agreementId() {
    return this.userAccountId.split('_')[0]!
  }

  get identifierValue() {
    return this.record.identifier_value
  }

  get modalityId() {
    return this.record.modality_id
  }

  /** The debt that the user pays: the total debt until they choose another one. */
  get selectedDebt(): AccountDebt | undefined {
    const chosen = this.debts.find(({debtId}) => debtId === this.chosenDebtId)
    return chosen ?? this.debts.findLast(({amount}) => amount === this.total)
  }

  /** The amount that the user pays. */
  get monto() {
    return this.selectedDebt?.amount ?? this.total
  }

  /** What the user can choose to pay. Some companies list single bills without their sum. */
  get amounts(): {debtId: string; text: string; pesos: number}[] {
    const bills = this.debts.map(({debtId, amount, details}) => ({
      debtId,
      text: details[0]?.value || 'Deuda',
      pesos: amount,
    }))
    const hasTotal = this.debts.some(({amount}) => amount === this.total)
    return hasTotal ? bills : [{debtId: '', text: 'Deuda total', pesos: this.total}, ...bills]
  }

  get debtType() {
    return this.selectedDebt?.details[0]?.value || (this.monto < this.total ? 'Deuda' : 'Deuda total')
  }

  get selectedDebtExpirationDate() {
    return this.selectedDebt?.expirationDate ?? ''
  }

  /** Whether the user is about to pay the account. */
  get isToPay() {
    return this.isSelected && this.updatedStatus === 'updated' && this.monto > 0
  }

  /** Whether the company has to respond. The known debt may stay visible meanwhile. */
  get isAwaited() {
    return !!this.query || this.updatedStatus === 'updating'
  }

  belongsTo({serviceId, modalityId}: ServiceCompany) {
    return serviceId === this.agreementId && modalityId === this.modalityId
  }

  select(isSelected: boolean) {
    this.isSelected = isSelected
  }

  toggleDebts() {
    this.showsDebts = !this.showsDebts
  }

  chooseDebt({debtId}: Pick<AccountDebt, 'debtId'>) {
    this.chosenDebtId = debtId
  }

  rename(alias: string) {
    this.alias = alias
    this.renamedAt = Date.now()
  }

  /** Takes over the alias from a list that was requested at this time, unless the user has changed it since. */
  takeAlias({alias}: UserAccount, requestedAt: number) {
    if (requestedAt >= this.renamedAt) this.alias = alias
  }

  nameAfter(company: ServiceCompany | undefined) {
    this.accountName = company?.name ?? this.accountName
  }

  /** Returns whether there may be a new bill. If the phone's clock was set back since, `knownAt` lies in the future. */
  isOld() {
    return Math.abs(Date.now() - this.knownAt) > maxKnownMs
  }

  /** Shows a loader in place of the debt until the company responds to a later query. */
  startUpdate() {
    if (this.updatedStatus !== 'updating') this.knownStatus = this.updatedStatus
    this.updatedStatus = 'updating'
    this.query = undefined
  }

  startQuery(): symbol {
    return (this.query = Symbol())
  }

  /** Returns whether the response still counts: `false` if the debt was paid or requested again meanwhile. */
  endQuery(query: symbol): boolean {
    const isLatest = query === this.query
    if (isLatest) this.query = undefined
    return isLatest
  }

  /** Returns the account as the user sees it now: later choices and responses do not change a checkout. */
  copy() {
    const copy = new UserAccount(this.record)
    copy.alias = this.alias
    copy.accountName = this.accountName
    copy.debts = this.debts
    copy.total = this.total
    copy.chosenDebtId = this.chosenDebtId
    return copy
  }

  /** After a payment of another amount, the debt is unknown until the company responds. */
  notePayment(pesos: number) {
    this.clear(pesos === this.total ? 'updatedWithoutChanges' : 'notUpdated')
  }

  waitForPayment() {
    // `notePayment` compares the total with what was paid.
    this.clear('beingPaid', this.total)
  }

  takeAnswer({statusCode, account, isPaidRecently}: DebtQueryResult) {
    this.knownAt = Date.now()
    this.isPaidRecently = isPaidRecently
    const {monto_deuda_total: total} = account
    const owesNothing = total !== undefined && total <= 0
    if (statusCode === '206' || (statusCode === '200' && owesNothing)) return this.clear('updatedWithoutChanges')
    if (owesNothing) return this.clear('notUpdated')
    this.takeDebts(account)
  }

  /** `isUnknown` means that the company doesn't know the account, and not that it can't be reached. */
  takeFailure(isUnknown: boolean) {
    this.knownAt = Date.now()
    this.clear(isUnknown ? 'error' : 'notUpdated')
  }

  /** Returns the record with which the account is saved. An unknown debt is left out. */
  toRecord(): SavedAccount {
    const isKnown = hasDebt(this.record) || this.updatedStatus === 'updatedWithoutChanges'
    const debts = isKnown ? {monto_deuda_total: this.monto, deudas: this.debts} : {}
    return {...this.record, alias: this.alias, convenio_nombre: this.accountName, ...debts}
  }

  private takeDebts(record: SavedAccount) {
    if (!hasDebt(record)) return this.clear('notUpdated')
    this.total = record.monto_deuda_total
    this.debts = record.deudas
    this.updatedStatus = this.total > 0 ? 'updated' : 'updatedWithoutChanges'
  }

  /**
   * Called when the company has not responded. The earlier debt stays valid for an hour, unless a payment of it has just
   * ended.
   */
  takeNoResponse() {
    if (this.updatedStatus === 'updating') this.updatedStatus = this.knownStatus
    if (this.updatedStatus === 'beingPaid' || this.isOld()) this.takeFailure(false)
  }

  /** The response to an earlier query no longer counts. */
  private clear(status: AccountUpdateStatus, total = 0) {
    this.query = undefined
    this.updatedStatus = status
    this.total = total
    this.debts = []
  }
}

type KnownDebt = {monto_deuda_total: number; deudas: AccountDebt[]}

const hasDebt = (record: SavedAccount): record is SavedAccount & KnownDebt =>
  record.monto_deuda_total !== undefined && !!record.deudas

/** Returns the pesos that the user pays for all of these accounts. */
export const totalOf = (accounts: UserAccount[]) => accounts.reduce((sum, {monto}) => sum + monto, 0)

/** Sorts accounts by name. */
export const sortedByName = (accounts: UserAccount[]) =>
  [...accounts].sort((one, other) => (one.accountName < other.accountName ? -1 : 1))
