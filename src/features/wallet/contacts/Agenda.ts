import {compareStructural, makeAutoObservable, observableRef, runInAction} from 'mobx'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import type {FilterType} from '@/values/enumerations'
import {folded} from '@/values/foldDiacritics'
import {initialsOf} from '@/values/words'
import {readAgendaContacts, type AgendaContact} from './contactsDb'

export type {AgendaContact}

/** The user's contacts, from the database of this phone. */
export class Agenda {
  /** `undefined` until the contacts are loaded. On first use, that includes reading the phone's address book. */
  contacts: AgendaContact[] | undefined = undefined
  /** The contacts could not be read. */
  hasFailed = false
  private isFilled = false

  constructor(private readonly read = readAgendaContacts) {
    makeAutoObservable<this, 'read' | 'isFilled'>(
      this,
      {contacts: observableRef, read: false, isFilled: false},
      {autoBind: true},
    )
  }

  async load({isFilled = false} = {}): Promise<void> {
    const contacts = await this.read().catch(this.fail)
    if (!contacts) return
    this.isFilled ||= isFilled
    if (!contacts.length && !this.isFilled) return
    runInAction(() => {
      this.hasFailed = false
      // Unchanged contacts must not render all lists again.
      if (!compareStructural(contacts, this.contacts)) this.contacts = contacts
    })
  }

  /** Clears the failure before the address book is read again. */
  clearFailure() {
    this.hasFailed = false
  }

  fail(error: unknown) {
    log.error('[getContactsFromLocalDatabase] ', error)
    this.hasFailed = true
  }

  find(phone: string) {
    return this.contacts?.find(contact => contact.phone === phone)
  }
}

export const agenda = perUser(() => new Agenda())

export const filters: {kind: FilterType; label: string}[] = [
  {kind: 'all', label: 'Todos'},
  {kind: 'orvelPay', label: 'Contactos Orvel Pay'},
  {kind: 'bankAccount', label: 'Contactos con cuenta bancaria'},
]

const fits: Record<FilterType, (contact: AgendaContact) => boolean> = {
  all: () => true,
  orvelPay: ({hasWallet}) => hasWallet,
  bankAccount: ({hasBankAccount}) => hasBankAccount,
}

const nothing: Record<FilterType, string> = {
  all: 'Aún no tienes contactos en tu agenda',
  orvelPay: 'No tienes contactos con cuenta Orvel Pay',
  bankAccount: 'No tienes contactos con cuentas bancarias',
}

export type ContactListRow =
  /** Title of a group. */
  {letter: string} | {contact: AgendaContact; isLast: boolean}

const rowsOf = (contacts: AgendaContact[]): ContactListRow[] =>
  contacts.map((contact, index) => ({contact, isLast: index === contacts.length - 1}))

/** The contacts on one page, with its search, filter and groups. */
export class AgendaView {
  searched = ''
  /** Only "Cancelar" ends the search mode, so that the list does not move when the user taps a contact. */
  isSearching = false
  /** The choice in the sheet of filters, which `applyFilter` applies to the list. */
  picked: FilterType | undefined = 'orvelPay'
  private hasPicked = false
  filter: FilterType = 'all'
  /** Whether a filter is active: its button is marked, and a search only covers the filtered contacts. */
  isFiltered = false

  constructor(private readonly source: Pick<Agenda, 'contacts'> = agenda()) {
    makeAutoObservable<this, 'source'>(this, {source: false}, {autoBind: true})
  }

  search(text: string) {
    this.searched = text
    if (!this.isFiltered) this.filter = 'all'
  }

  startSearch() {
    this.isSearching = true
  }

  cancelSearch() {
    this.isSearching = false
    this.search('')
  }

  /** Chooses a filter. Choosing it again clears the choice. */
  pick(kind: FilterType) {
    this.picked = this.picked === kind ? undefined : kind
    this.hasPicked = true
  }

  /** Applies the chosen filter. Returns `false` without a choice. */
  applyFilter(): boolean {
    if (!this.picked) return false
    this.filter = this.picked
    this.isFiltered = this.hasPicked && this.picked !== 'all'
    return true
  }

  private get found(): AgendaContact[] {
    // Users can't pay or charge themselves.
    const own = userDataState.phone
    const contacts = (this.source.contacts ?? []).filter(contact => contact.phone !== own && fits[this.filter](contact))
    if (!this.searched) return contacts
    const wanted = folded(this.searched.trim())
    // A search for a number ignores separators and leading zeros.
    const digits = /^[+\d\s()-]+$/.test(this.searched) ? this.searched.replace(/\D/g, '').replace(/^0+/, '') : ''
    return contacts.filter(({name, phone}) => folded(name).includes(wanted) || (digits && phone.includes(digits)))
  }

  /** Returns the contacts grouped by their first letter. Search results have no groups. */
  get rows(): ContactListRow[] {
    if (this.searched) return rowsOf(this.found)
    const groups = new Map<string, AgendaContact[]>()
    // The database sorts by character code and would put Álvaro after Zoe.
    const sorted = [...this.found].sort((one, other) => (folded(one.name) < folded(other.name) ? -1 : 1))
    for (const contact of sorted) {
      const letter = folded(initialsOf(contact.name || contact.phone).trim()).toUpperCase()
      if (!letter) continue
      const group = groups.get(letter)
      if (group) group.push(contact)
      else groups.set(letter, [contact])
    }
    return [...groups].flatMap(([letter, contacts]) => [{letter}, ...rowsOf(contacts)])
  }

  get emptyText() {
    return this.searched
      ? 'Lo sentimos no se han encontrado resultados con la búsqueda ingresada.'
      : nothing[this.filter]
  }
}

/** Returns the kinds of accounts that a contact has, or an empty text. */
export function accountLabel({hasWallet, hasBankAccount}: AgendaContact): string {
  if (hasWallet) return hasBankAccount ? 'Multicuenta' : 'Orvel Pay'
  return hasBankAccount ? 'Cuenta Bancaria' : ''
}
