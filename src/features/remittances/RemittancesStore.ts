import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {
  destinationKey,
  type DestinationOption,
  type Recipient,
  type TermsVersions,
  type Transfer,
} from './remittanceRecords'
import {getRecipients, getRemittanceMovements} from './remittancesApi'

const unaccepted = ['201', '206']

/** What the pages on transfers abroad share. */
class RemittancesStore {
  /** Of the home: sending money, movements, recipients. */
  tab = 0
  selectedRecipient: Recipient | undefined = undefined
  options: DestinationOption[] = []
  selectedOption: DestinationOption | undefined = undefined
  readonly savedRecipients = new Loadable(async () => resultOf(await getRecipients()))
  readonly transfers = new Loadable(async () => resultOf(await getRemittanceMovements()))
  terms: TermsVersions | undefined = undefined
  awarenessStatus = ''

  constructor() {
    makeAutoObservable(this, {savedRecipients: false, transfers: false}, {autoBind: true})
  }

  get recipients(): Recipient[] {
    return this.savedRecipients.value ?? []
  }

  get movements(): Transfer[] {
    return this.transfers.value ?? []
  }

  /** Whether the terms have been accepted. */
  get isRemittancesAwarenessDone() {
    return !unaccepted.includes(this.awarenessStatus)
  }

  /** What can be chosen, as the back end orders it. */
  get offeredOptions() {
    return this.options.filter(({estado}) => estado !== 'deleted')
  }

  get suggestedOptions() {
    return this.offeredOptions
      .filter(({sugerido}) => sugerido !== undefined)
      .sort((one, other) => one.sugerido! - other.sugerido!)
  }

  /** Where a recipient or a transfer belongs to; nothing when the back end no longer lists it. */
  optionOf(one: Recipient | Transfer) {
    return this.options.find(option => destinationKey(option) === destinationKey(one))
  }

  /** Whether money can still be sent there. */
  isOffered(one: Recipient | Transfer) {
    const option = this.optionOf(one)
    return !!option && option.estado !== 'deleted'
  }

  findRecipient(id: string) {
    return this.recipients.find(({destinatario_id}) => destinatario_id === id)
  }

  showTab(tab: number) {
    this.tab = tab
  }

  /** Adds a recipient, or puts the new data in the place of the old ones. */
  keepRecipient(recipient: Recipient) {
    const known = this.findRecipient(recipient.destinatario_id)
    this.savedRecipients.set(
      known ? this.recipients.map(one => (one === known ? recipient : one)) : [...this.recipients, recipient],
    )
  }

  removeRecipient(id: string) {
    this.savedRecipients.set(this.recipients.filter(({destinatario_id}) => destinatario_id !== id))
  }

  selectRecipient(recipient: Recipient | undefined) {
    this.selectedRecipient = recipient
  }

  setOptions(options: DestinationOption[]) {
    this.options = options
  }

  setAwareness(status: string, terms: TermsVersions) {
    this.awarenessStatus = status
    this.terms = terms
  }

  selectOption(option: DestinationOption | undefined) {
    this.selectedOption = option
  }

  /** Where the last transfer went; else what is suggested, or the first. */
  selectDefaultDestinationOption() {
    const [first] = this.options
    const suggested = this.options.find(({sugerido}) => sugerido === 1)
    const fallback = suggested && suggested.estado !== 'deleted' ? suggested : first
    const [last] = this.movements
    if (!last) return this.selectOption(first)
    this.selectOption(this.isOffered(last) ? this.optionOf(last) : fallback)
  }
}

export const remittances = perUser(() => new RemittancesStore())

/** Transfers abroad are paid with the wallet only. */
export const isWalletActive = () => userDataState.current.usuario.estadoBilletera === 'open'
