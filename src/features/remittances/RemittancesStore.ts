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

/** The state that the pages of transfers abroad share. */
class RemittancesStore {
  /** The tab of the home: sending money, movements or recipients. */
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

  /** The destinations that can be chosen, in the back end's order. */
  get offeredOptions() {
    return this.options.filter(({estado}) => estado !== 'deleted')
  }

  get suggestedOptions() {
    return this.offeredOptions
      .filter(({sugerido}) => sugerido !== undefined)
      .sort((one, other) => one.sugerido! - other.sugerido!)
  }

  /** Returns the destination of a recipient or transfer, or `undefined` when the back end no longer lists it. */
  optionOf(one: Recipient | Transfer) {
    return this.options.find(option => destinationKey(option) === destinationKey(one))
  }

  /** Returns whether money can still be sent there. */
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

  /** Adds a recipient, or replaces the one with the same id. */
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

  /** Selects the destination of the last transfer, else the suggested or the first one. */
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

/** Transfers abroad can only be paid with the wallet. */
export const isWalletActive = () => userDataState.current.usuario.estadoBilletera === 'open'
