import {makeAutoObservable} from 'mobx'
import type {AccountDebt, DebtQueryResult, SavedAccount, ServiceCompany} from './billRecords'

/** What is known of an account's debt. */
export type AccountUpdateStatus =
  | 'updating'
  /** There is something to pay. */
  | 'updated'
  /** There is nothing to pay. */
  | 'updatedWithoutChanges'
  /** Nobody knows yet how a payment has ended: what it pays is not owed. */
  | 'beingPaid'
  /** The company can't be reached at the moment. */
  | 'notUpdated'
  /** The company doesn't know it. */
  | 'error'

/** An account that the person has at a company. */
export class UserAccount {
  alias: string
  accountName: string
  debts: AccountDebt[] = []
  updatedStatus: AccountUpdateStatus = 'updated'
  isSelected = true
  isPaidRecently = false
  /** Whether the person has opened the list of debts. */
  showsDebts = false
  private total = 0
  private chosenDebtId = ''
  /** What was known before its company was asked. */
  private knownStatus: AccountUpdateStatus = 'updated'
  /** Since its company has last said what is owed. */
  private paid = 0

  constructor(private record: SavedAccount) {
    this.alias = record.alias
    this.accountName = record.convenio_nombre
    this.takeDebts(record)
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What a company has answered right now. */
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

  /** The one that is paid: the whole one until the person chooses. */
  get selectedDebt(): AccountDebt | undefined {
    const chosen = this.debts.find(({debtId}) => debtId === this.chosenDebtId)
    return chosen ?? this.debts.findLast(({amount}) => amount === this.total)
  }

  /** What is to be paid. */
  get monto() {
    return this.selectedDebt?.amount ?? this.total
  }

  get debtType() {
    return this.selectedDebt?.details[0]?.value || (this.monto < this.total ? 'Deuda' : 'Deuda total')
  }

  get selectedDebtExpirationDate() {
    return this.selectedDebt?.expirationDate ?? ''
  }

  /** Whether it is among what the person is about to pay. */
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

  /** Loaded anew, an account is paid as the person has chosen before, and has been. */
  keepChoices({isSelected, showsDebts, chosenDebtId, paid}: UserAccount) {
    this.isSelected = isSelected
    this.showsDebts = showsDebts
    this.chosenDebtId = chosenDebtId
    this.paid = paid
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

  /** A company that can't be asked says nothing of the account. */
  takeFailure(isUnknown: boolean) {
    this.clear(isUnknown ? 'error' : 'notUpdated')
  }

  /** The record that is sent to save the account. A debt that the back end has not told is not sent either. */
  toRecord(): SavedAccount {
    const debts = hasDebt(this.record) ? {monto_deuda_total: this.monto, deudas: this.debts} : {}
    return {...this.record, alias: this.alias, convenio_nombre: this.accountName, ...debts}
  }

  private takeDebts(record: SavedAccount) {
    if (!hasDebt(record)) return this.clear('notUpdated')
    this.total = record.monto_deuda_total
    this.debts = record.deudas
    this.updatedStatus = 'updated'
  }

  /** Nobody could ask its company: what was known before still holds, unless it has been paid. */
  takeSilence() {
    const {knownStatus: before, total, paid} = this
    if (before === 'beingPaid') return this.clear('notUpdated')
    if (paid) return this.clear(paid < total ? 'notUpdated' : 'updatedWithoutChanges')
    this.updatedStatus = before === 'updated' && !total ? 'updatedWithoutChanges' : before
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

/** By name. */
export const asListed = (accounts: UserAccount[]) =>
  [...accounts].sort((one, other) => (one.accountName < other.accountName ? -1 : 1))
