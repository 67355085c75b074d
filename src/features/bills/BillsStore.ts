import {makeAutoObservable, runInAction} from 'mobx'
import {resultOf} from '../../network/operation'
import {currentEpochSeconds} from '../../network/transactionId'
import {perUser} from '../../session/perUser'
import {capitalise} from '../../values/words'
import type {HistoryItem, ServiceCompany, ServiceFeeTable} from './billRecords'
import {fetchCurrentDebt, getAllCompanyAgreements, getUserAccounts, getUserTransactionHistory} from './billsApi'
import {isBeingPaid} from './payment/billEngine'
import {UserAccount} from './UserAccount'

export type CompanyGroupName = {list: 'categories' | 'subcategories'; name: string}
export type CompanyGroup = {name: string; icon: string; companies: ServiceCompany[]}

const secondsOfDay = 86_400
const noFee = {comision_base: 0, comision_actual: 0}

/** The companies, the person's accounts there, and what they have paid. */
export class BillsStore {
  companies: ServiceCompany[] = []
  /** Nothing until they have been loaded once. */
  accounts: UserAccount[] | undefined = undefined
  /** Newest first; nothing until it has been loaded once. */
  history: HistoryItem[] | undefined = undefined
  hasMoreHistory = true
  isLoadingMore = false
  /** Of the home. */
  tab: 'accounts' | 'history' = 'accounts'
  /** Where they can be read, and which they are. */
  terms = {text: '', version: 0}
  fees: ServiceFeeTable = {ONECLICK: noFee, BILLETERA: noFee}

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** By name, "Otros" last. Companies of a subcategory are listed there. */
  get categories(): CompanyGroup[] {
    return grouped(this.companies, ({category}) => nameOfGroup(category) || 'no-category')
      .map(group => ({...group, companies: group.companies.filter(({subcategory}) => !subcategory.trim())}))
      .sort((one, other) => Number(one.name === 'Otros') - Number(other.name === 'Otros'))
  }

  get subcategories(): CompanyGroup[] {
    return grouped(
      this.companies.filter(({subcategory}) => subcategory.trim()),
      ({subcategory}) => nameOfGroup(subcategory),
    )
  }

  /** Those of one group, or all. */
  companiesOf(group?: CompanyGroupName): ServiceCompany[] {
    if (!group) return this.companies
    return this[group.list].find(({name}) => name === group.name)?.companies ?? []
  }

  get accountsToPay(): UserAccount[] {
    return (this.accounts ?? []).filter(({isToPay}) => isToPay)
  }

  get selectedTotal(): number {
    return this.accountsToPay.reduce((sum, {monto}) => sum + monto, 0)
  }

  get isUpdating() {
    return !!this.accounts?.some(({updatedStatus}) => updatedStatus === 'updating')
  }

  companyOf(account: UserAccount): ServiceCompany | undefined {
    return this.companies.find(company => account.belongsTo(company))
  }

  logoUrlOfAgreement(agreementId: string): string {
    return this.companies.find(({serviceId}) => serviceId === agreementId)?.logoUrl ?? ''
  }

  showTab(tab: BillsStore['tab']) {
    this.tab = tab
  }

  /** Whoever came through a link has not needed them yet. */
  async loadMissing(): Promise<void> {
    await Promise.all([this.accounts ?? this.refreshAccounts(), this.history ?? this.loadPaymentHistory()])
  }

  /** What is known stays when this fails. */
  async loadCompanyAgreements(): Promise<boolean> {
    const data = resultOf(await getAllCompanyAgreements())
    if (!data) return false
    runInAction(() => {
      this.companies = data.convenios
      this.terms = {text: data.terminos_condiciones, version: data.version_tyc}
    })
    return true
  }

  async loadUserAccounts(): Promise<boolean> {
    const accounts = await this.fetchAccounts()
    if (accounts) this.setAccounts(accounts)
    return !!accounts
  }

  /** Asks every company at once; each account shows its answer as it comes. */
  async updateUserAccounts(accounts = this.accounts ?? []): Promise<void> {
    await Promise.all(accounts.map(this.updateAccount))
  }

  /**
   * Which accounts there are, and what they are called. Only of those that are new here the companies are asked what is
   * owed; of `found` that has just been told.
   */
  async refreshAccounts(found: UserAccount[] = []): Promise<UserAccount[] | undefined> {
    const listed = await this.fetchAccounts()
    if (!listed) return undefined
    const known = [...found, ...(this.accounts ?? [])]
    const accounts = listed.map(account => findAccount(known, account) ?? account)
    accounts.forEach((account, index) => account.rename(listed[index]!.alias))
    this.setAccounts(accounts)
    void this.updateUserAccounts(accounts.filter(account => !known.includes(account)))
    return accounts
  }

  /** Takes up accounts that have just been saved. */
  addAccounts(saved: UserAccount[]) {
    // What was saved is not all that there is.
    if (!this.accounts) return
    for (const account of saved) {
      // Found without an alias, an account keeps the one that it has.
      if (!account.alias) account.rename(findAccount(this.accounts, account)?.alias ?? '')
    }
    this.accounts = [...saved, ...this.accounts.filter(account => !findAccount(saved, account))]
  }

  removeAccount(removed: UserAccount) {
    this.accounts = this.accounts?.filter(({userAccountId}) => userAccountId !== removed.userAccountId)
  }

  async loadPaymentHistory({showLoader = false} = {}): Promise<boolean> {
    const data = resultOf(await getUserTransactionHistory(currentEpochSeconds(), {showLoader}))
    if (!data) return false
    runInAction(() => {
      this.history = data.item
      this.hasMoreHistory = true
    })
    return true
  }

  /** The page before the oldest payment. False when it could not be fetched. */
  async loadMoreHistory(): Promise<boolean> {
    const {history = [], isLoadingMore, hasMoreHistory} = this
    const oldest = history.at(-1)
    if (!oldest || isLoadingMore || !hasMoreHistory) return true
    this.isLoadingMore = true
    const isNew = ({transactionId}: HistoryItem) => !history.some(item => item.transactionId === transactionId)
    // Each page ends with a whole day.
    const page = resultOf(await getUserTransactionHistory(oldest.date - secondsOfDay))?.item
    runInAction(() => {
      this.isLoadingMore = false
      if (!page || this.history !== history) return
      this.history = [...history, ...page.filter(isNew)]
      this.hasMoreHistory = page.length > 0
    })
    return !!page
  }

  private setAccounts(accounts: UserAccount[]) {
    this.accounts = accounts
  }

  private async fetchAccounts(): Promise<UserAccount[] | undefined> {
    const data = resultOf(await getUserAccounts())
    if (!data) return undefined
    const {comisiones} = data
    if (comisiones) runInAction(() => (this.fees = comisiones))
    return data.cuentas.map(record => new UserAccount(record))
  }

  private async updateAccount(account: UserAccount) {
    const company = this.companyOf(account)
    account.startUpdate(company?.name)
    // Its company may still ask for what is on its way.
    if (await isBeingPaid(account.userAccountId, this.history)) return account.waitForPayment()
    const answer = await fetchCurrentDebt({
      type: 'homeDebt',
      alias: account.alias,
      agreementId: account.agreementId,
      agreementName: account.accountName,
      modalityId: account.modalityId,
      identifierName: company?.identifier.query_identifier_name ?? '',
      identifierValue: account.identifierValue,
      termsVersion: this.terms.version,
    })
    if (answer.kind === 'answer') account.takeAnswer(answer.data)
    else account.takeFailure(answer.kind === 'refused' && answer.code === '400')
  }
}

const findAccount = (accounts: UserAccount[], {userAccountId}: UserAccount) =>
  accounts.find(account => account.userAccountId === userAccountId)

export const bills = perUser(() => new BillsStore())

/** "AGUA POTABLE " and "agua potable" are one group. */
const nameOfGroup = (name: string) => capitalise(name.trim().toLowerCase())

/** In the order of their names; a group's icon is the first that one of its companies brings. */
function grouped(companies: ServiceCompany[], nameOf: (company: ServiceCompany) => string): CompanyGroup[] {
  const groups = new Map<string, CompanyGroup>()
  for (const company of companies) {
    const name = nameOf(company)
    const group = groups.get(name) ?? {name, icon: '', companies: []}
    group.icon ||= company.categoryIcon
    group.companies.push(company)
    groups.set(name, group)
  }
  return [...groups.values()].sort((one, other) => (one.name < other.name ? -1 : 1))
}
