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
  /** The status before the latest debt query. */
  private knownStatus: AccountUpdateStatus = 'updated'
  /** Pesos that were paid since the company's last response. */
  private paid = 0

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

  belongsTo({serviceId, modalityId}: ServiceCompany) {
    return serviceId === this.agreementId && modalityId === this.modalityId
  }

  select(isSelected: boolean) {
    this.isSelected = isSelected
  }

  toggleDebts() {
    this.showsDebts = !this.showsDebts
  }

  chooseDebt({debtId}: AccountDebt) {
    this.chosenDebtId = debtId
  }

  rename(alias: string) {
    this.alias = alias
  }

  startUpdate(companyName = this.accountName) {
    this.accountName = companyName
    if (this.updatedStatus !== 'updating') this.knownStatus = this.updatedStatus
    this.updatedStatus = 'updating'
  }

  /** Takes over the user's choices from the same account before it was loaded again. */
  keepChoices({isSelected, showsDebts, chosenDebtId, paid}: UserAccount) {
    this.isSelected = isSelected
    this.showsDebts = showsDebts
    this.chosenDebtId = chosenDebtId
    this.paid = paid
  }

  /** Returns the account as the user sees it now: later choices and responses do not change a checkout. */
  copy() {
    const copy = new UserAccount(this.record)
    copy.keepChoices(this)
    copy.alias = this.alias
    copy.accountName = this.accountName
    copy.debts = this.debts
    copy.total = this.total
    return copy
  }

  notePayment(pesos: number) {
    this.paid += pesos
  }

  waitForPayment() {
    this.clear('beingPaid')
  }

  takeAnswer({statusCode, account, isPaidRecently}: DebtQueryResult) {
    this.alias = account.alias
    this.isPaidRecently = isPaidRecently
    this.paid = 0
    const {monto_deuda_total: total} = account
    const owesNothing = total !== undefined && total <= 0
    if (statusCode === '206' || (statusCode === '200' && owesNothing)) return this.clear('updatedWithoutChanges')
    if (owesNothing) return this.clear('notUpdated')
    this.takeDebts(account)
  }

  /** `isUnknown` means that the company doesn't know the account, and not that it can't be reached. */
  takeFailure(isUnknown: boolean) {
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

  /** Called when the company has not responded. The earlier debt stays valid, unless it was paid meanwhile. */
  takeNoResponse() {
    const {knownStatus: before, total, paid} = this
    if (before === 'beingPaid') return this.clear('notUpdated')
    if (paid) return this.clear(paid < total ? 'notUpdated' : 'updatedWithoutChanges')
    this.updatedStatus = before
  }

  private clear(status: AccountUpdateStatus) {
    this.updatedStatus = status
    this.total = 0
    this.debts = []
  }
}

type KnownDebt = {monto_deuda_total: number; deudas: AccountDebt[]}

const hasDebt = (record: SavedAccount): record is SavedAccount & KnownDebt =>
  record.monto_deuda_total !== undefined && !!record.deudas

/** Returns the pesos that the user pays for all of these accounts. */
export const totalOf = (accounts: UserAccount[]) => accounts.reduce((sum, {monto}) => sum + monto, 0)

/** Sorts accounts by name. */
export const asListed = (accounts: UserAccount[]) =>
  [...accounts].sort((one, other) => (one.accountName < other.accountName ? -1 : 1))
