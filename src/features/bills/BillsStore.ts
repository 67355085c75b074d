import {makeAutoObservable, runInAction} from 'mobx'
import type {Older} from '@/design/lists/ListEnd'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import {untilNow} from '@/values/dates'
import {forEachOf} from '@/values/forEachOf'
import type {AnyText} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {capitalise} from '@/values/words'
import type {HistoryItem, SavedAccount, ServiceCompany, ServiceFeeTable} from './billRecords'
import {fetchCurrentDebt, getAllCompanyAgreements, getUserAccounts, getUserTransactionHistory} from './billsApi'
import {isBeingPaid} from './payment/billAdapter'
import {sortedByName, UserAccount} from './UserAccount'

export type CompanyGroupName = {list: 'categories' | 'subcategories'; name: string}
export type CompanyGroup = {name: string; icon: AnyText; companies: ServiceCompany[]}

const secondsOfDay = 86_400
const askedAtOnce = 10

/** The companies, the user's accounts and their payments. */
export class BillsStore {
  readonly catalogue = new Loadable(async () => resultOf(await getAllCompanyAgreements()))
  /** The user's accounts, with the debts from their companies. */
  readonly savedAccounts: Loadable<UserAccount[]>
  readonly payments: Loadable<HistoryItem[]>
  readonly olderPayments: Older
  /** The selected tab of the home. */
  tab: 'accounts' | 'history' = 'accounts'
  /** The accounts in the back end's latest list. */
  listed: SavedAccount[] = []
  /** `undefined` until the back end has sent them. Without the fees the price of a payment is unknown. */
  fees: ServiceFeeTable | undefined = undefined
  /** When accounts were last paid with this phone, by `userAccountId`. */
  readonly paidAt = new Map<string, number>()
  /** Seconds since 1970: some payments up to this time could not be read. 0 when all could be read. */
  unreadUntil = 0

  constructor() {
    this.savedAccounts = new Loadable(() => this.fetchAccountsWithDebts())
    this.payments = new Loadable(() => this.fetchPayments())
    this.olderPayments = new Loadable(() => this.fetchOlderPayments())
    const parts = {
      catalogue: false,
      savedAccounts: false,
      payments: false,
      olderPayments: false,
      listed: false,
    } as const
    makeAutoObservable(this, parts, {autoBind: true})
  }

  get companies(): ServiceCompany[] {
    return this.catalogue.value?.convenios ?? []
  }

  /** The URL and the version of the terms. */
  get terms() {
    const {terminos_condiciones: text = '', version_tyc: version = 0} = this.catalogue.value ?? {}
    return {text, version}
  }

  /** `undefined` until they have been loaded once. */
  get accounts(): UserAccount[] | undefined {
    return this.savedAccounts.value
  }

  /** Newest first. `undefined` until it has been loaded once. */
  get history(): HistoryItem[] | undefined {
    return this.payments.value
  }

  /** Sorted by name, "Otros" last. Without the companies that have a subcategory. */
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

  /** Returns the companies of one group, or all. */
  companiesOf(group?: CompanyGroupName): ServiceCompany[] {
    if (!group) return this.companies
    return this[group.list].find(({name}) => name === group.name)?.companies ?? []
  }

  get accountsToPay(): UserAccount[] {
    return (this.accounts ?? []).filter(({isToPay}) => isToPay)
  }

  /** Whether debts are unknown. Known ones can be paid while they are loaded again. */
  get hasUnknownDebts() {
    return !this.accounts || this.accounts.some(({updatedStatus}) => updatedStatus === 'updating')
  }

  companyOf(account: UserAccount): ServiceCompany | undefined {
    return this.companies.find(company => account.belongsTo(company))
  }

  logoUrlOfAgreement(agreementId: string | undefined): AnyText {
    return this.companies.find(({serviceId}) => serviceId === agreementId)?.logoUrl ?? ''
  }

  showTab(tab: BillsStore['tab']) {
    this.tab = tab
  }

  notePayment(paid: UserAccount, pesos: number) {
    this.paidAt.set(paid.userAccountId, Date.now())
    // The checkout has its own copy.
    findAccount(this.accounts ?? [], paid)?.notePayment(pesos)
  }

  /** The end of a payment is not known yet. */
  noteOpenPayment(account: UserAccount) {
    findAccount(this.accounts ?? [], account)?.waitForPayment()
  }

  /** Loads the accounts with their debts. Known debts stay visible meanwhile, but not those of more than an hour ago. */
  async load(): Promise<void> {
    for (const account of this.accounts ?? []) if (account.isOld()) account.startUpdate()
    if (await this.savedAccounts.load()) return
    // The companies may respond although the list can't be loaded.
    await this.fetchDebts((this.accounts ?? []).filter(({updatedStatus}) => updatedStatus === 'updating'))
  }

  /** Loads the accounts when their page opens, unless they are being loaded or their debts are known. */
  async need(): Promise<void> {
    const isKnown = this.accounts?.every(account => !account.isOld())
    if (!isKnown && !this.savedAccounts.isLoading) await this.load()
  }

  /** Loads debts and payments again after a payment, whether it succeeded or not. */
  async refreshAfterPayment(): Promise<void> {
    for (const account of this.accounts ?? []) account.startUpdate()
    this.payments.outdate()
    await this.load()
  }

  /** Requests the debts, and shows loaders in their place. */
  async reloadDebts(accounts: UserAccount[]): Promise<void> {
    for (const account of accounts) account.startUpdate()
    await this.fetchDebts(accounts)
  }

  /**
   * Loads the list of accounts with their aliases. Debts are only requested for accounts that are new in it, and not
   * for those in `found`, whose debts have just arrived.
   */
  async refreshAccounts(found: UserAccount[] = []): Promise<UserAccount[] | undefined> {
    const before = this.accounts
    const requestedAt = Date.now()
    const listed = await this.fetchAccounts()
    if (!listed) return undefined
    // A change was made during the request, so this response may be outdated.
    if (this.accounts !== before) return this.refreshAccounts(found)
    const known = [...found, ...(this.accounts ?? [])]
    const accounts = listed.map(account => keepKnown(known, account, requestedAt))
    this.savedAccounts.set(accounts)
    void this.reloadDebts(accounts.filter(account => !known.includes(account)))
    return accounts
  }

  addAccounts(saved: UserAccount[]) {
    // While the list has not been loaded, the new accounts alone would look like the whole list.
    if (!this.accounts) return
    for (const account of saved) {
      // Without a new alias, an account that was saved before keeps the former one. A list that was requested earlier changes
      // neither.
      account.rename(account.alias || (findAccount(this.accounts, account)?.alias ?? ''))
    }
    this.savedAccounts.set([...saved, ...this.accounts.filter(account => !findAccount(saved, account))])
  }

  removeAccount(removed: UserAccount) {
    const {accounts} = this
    if (accounts) this.savedAccounts.set(accounts.filter(({userAccountId}) => userAccountId !== removed.userAccountId))
  }

  /** Loads the accounts, and the payments, which show which debts are being paid. */
  private async fetchAccountsWithDebts(): Promise<UserAccount[] | undefined> {
    const requestedAt = Date.now()
    const [listed, hasCompanies] = await Promise.all([
      this.fetchAccounts(),
      this.catalogue.need(),
      this.payments.load(),
    ])
    if (!listed || !hasCompanies) return undefined
    // The debts in the list may be old. Those that companies have told stay visible until they respond again.
    for (const account of listed) account.startUpdate()
    const accounts = listed.map(account => keepKnown(this.accounts ?? [], account, requestedAt))
    void this.fetchDebts(accounts)
    return accounts
  }

  /** Requests the debts, a few at a time. Each account shows its response as soon as it arrives. */
  private async fetchDebts(accounts: UserAccount[]): Promise<void> {
    for (const account of accounts) account.nameAfter(this.companyOf(account))
    await forEachOf(sortedByName(accounts), askedAtOnce, this.reloadDebt)
  }

  private async fetchAccounts(): Promise<UserAccount[] | undefined> {
    const data = resultOf(await getUserAccounts())
    if (!data) return undefined
    const {comisiones} = data
    const cuentas = withoutRepetitions(data.cuentas, account => account.convenio_id_usuario_id_identifier_value)
    this.listed = cuentas
    if (comisiones) runInAction(() => (this.fees = comisiones))
    return cuentas.map(record => new UserAccount(record))
  }

  private async fetchPayments(): Promise<HistoryItem[] | undefined> {
    const now = untilNow()
    const latest = resultOf(await getUserTransactionHistory(now))
    if (!latest) return undefined
    this.olderPayments.forget()
    runInAction(() => (this.unreadUntil = latest.hasGaps ? now : 0))
    return latest.item
  }

  private async fetchOlderPayments() {
    const {history = []} = this
    const oldest = history.at(-1)
    if (!oldest) return 'none'
    // A page of the history always contains all payments of its oldest day.
    const until = oldest.date - secondsOfDay
    const page = resultOf(await getUserTransactionHistory(until))
    if (!page) return undefined
    // The first page was loaded again meanwhile, so there may be a gap between its payments and these.
    if (this.history !== history) return 'some'
    if (page.hasGaps) runInAction(() => (this.unreadUntil = Math.max(this.unreadUntil, until)))
    const older = page.item.filter(({transactionId}) => !history.some(item => item.transactionId === transactionId))
    if (older.length) this.payments.set([...history, ...older])
    return older.length ? 'some' : 'none'
  }

  private async reloadDebt(account: UserAccount) {
    const query = account.startQuery()
    // The company may still report a debt whose payment has not ended.
    const isPaying = await isBeingPaid(account.userAccountId, this.history)
    const answer = isPaying ? undefined : await this.fetchDebt(account)
    if (!account.endQuery(query)) return
    if (!answer) return account.waitForPayment()
    if (answer.kind === 'answer') return account.takeAnswer(answer.data)
    // A busy gateway refuses without a code, and says nothing about the company.
    if (answer.kind === 'refused' && answer.code) return account.takeFailure(answer.code === '400')
    // The phone may be offline: marking the accounts as outdated offers a retry.
    account.takeNoResponse()
    this.savedAccounts.outdate()
  }

  private fetchDebt(account: UserAccount) {
    return fetchCurrentDebt({
      type: 'homeDebt',
      alias: account.alias,
      agreementId: account.agreementId,
      agreementName: account.accountName,
      modalityId: account.modalityId,
      identifierName: this.companyOf(account)?.identifier.query_identifier_name ?? '',
      identifierValue: account.identifierValue,
      termsVersion: this.terms.version,
    })
  }
}

const findAccount = (accounts: UserAccount[], {userAccountId}: UserAccount) =>
  accounts.find(account => account.userAccountId === userAccountId)

/** Returns the known account with its new alias, its debt and the user's choices, or the one of the new list. */
function keepKnown(known: UserAccount[], listed: UserAccount, requestedAt: number): UserAccount {
  const account = findAccount(known, listed)
  account?.takeAlias(listed, requestedAt)
  return account ?? listed
}

export const bills = perUser(() => new BillsStore())

/** Returns the same group name for "AGUA POTABLE " and "agua potable". */
const nameOfGroup = (name: string) => capitalise(name.trim().toLowerCase())

/** Groups companies by name. A group has the first icon among its companies. */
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
