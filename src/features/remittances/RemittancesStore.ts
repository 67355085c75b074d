import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {withoutRepetitions} from '@/values/repetitions'
import {
  destinationKey,
  type DestinationOption,
  type Recipient,
  type TermsVersions,
  type Transfer,
} from './remittanceRecords'
import {getRecipients, getRemittanceMovements} from './remittancesApi'

const unaccepted = ['201', '206']

/** What all transfers abroad have in common. */
class RemittancesStore {
  options: DestinationOption[] = []
  readonly savedRecipients = new Loadable(async () => resultOf(await getRecipients()))
  readonly transfers = new Loadable(async () => resultOf(await getRemittanceMovements()))
  terms: TermsVersions | undefined = undefined
  awarenessStatus = ''

  constructor() {
    makeAutoObservable(this, {savedRecipients: false, transfers: false}, {autoBind: true})
  }

  get recipients(): Recipient[] {
    return withoutRepetitions(this.savedRecipients.value ?? [], ({destinatario_id}) => destinatario_id)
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
    return withoutRepetitions(
      this.options.filter(({estado}) => estado !== 'deleted'),
      destinationKey,
    )
  }

  get suggestedOptions() {
    return this.offeredOptions
      .filter(({sugerido}) => sugerido !== undefined)
      .sort((one, other) => one.sugerido! - other.sugerido!)
  }

  /** The destination of the last transfer, else the suggested or the first one. */
  get defaultOption(): DestinationOption | undefined {
    const [first] = this.options
    const [last] = this.movements
    if (!last) return first
    if (this.isOffered(last)) return this.optionOf(last)
    const suggested = this.options.find(({sugerido}) => sugerido === 1)
    return suggested && suggested.estado !== 'deleted' ? suggested : first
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

  /** Returns a recipient with the data that were saved last: they may have been corrected since a page was opened. */
  latestOf(recipient: Recipient): Recipient {
    return this.findRecipient(recipient.destinatario_id) ?? recipient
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

  setOptions(options: DestinationOption[]) {
    this.options = options
  }

  setAwareness(status: string, terms: TermsVersions) {
    this.awarenessStatus = status
    this.terms = terms
  }
}

export const remittances = perUser(() => new RemittancesStore())

/** Transfers abroad can only be paid with the wallet. */
export const isWalletActive = () => userDataState.current.usuario.estadoBilletera === 'open'
