import {compareStructural, makeAutoObservable, observableRef, runInAction} from 'mobx'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import type {FilterType} from '@/values/enumerations'
import {folded} from '@/values/foldDiacritics'
import {initialsOf} from '@/values/words'
import {readAgendaContacts, type AgendaContact} from './contactsDb'

export type {AgendaContact}

/** The person's contacts, as they are kept on this phone. */
export class Agenda {
  /** Nothing before they have been read; the first time, that takes until the address book has been read too. */
  contacts: AgendaContact[] | undefined = undefined
  /** They could not be read. */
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
      // The same contacts once more would draw every list anew.
      if (!compareStructural(contacts, this.contacts)) this.contacts = contacts
    })
  }

  /** The address book is about to be read. */
  expect() {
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

export type AgendaLine =
  /** Stands over a group. */
  {letter: string} | {contact: AgendaContact; isLast: boolean}

const linesOf = (contacts: AgendaContact[]): AgendaLine[] =>
  contacts.map((contact, index) => ({contact, isLast: index === contacts.length - 1}))

/** What a page shows of the agenda: searched, narrowed down, in groups. */
export class AgendaView {
  searched = ''
  isFieldInUse = false
  /** What the sheet of filters shows as chosen; the list follows once that is applied. */
  picked: FilterType | undefined = 'orvelPay'
  private hasPicked = false
  private filter: FilterType = 'all'
  /** The mark on the filter's button; a search looks only among what is filtered then. */
  isFiltered = false

  constructor(private readonly source: Pick<Agenda, 'contacts'> = agenda()) {
    makeAutoObservable<this, 'source'>(this, {source: false}, {autoBind: true})
  }

  get isSearching() {
    return this.isFieldInUse || !!this.searched
  }

  search(text: string) {
    this.searched = text
    if (!this.isFiltered) this.filter = 'all'
  }

  useField(isInUse: boolean) {
    this.isFieldInUse = isInUse
  }

  /** Once more takes the choice back. */
  pick(kind: FilterType) {
    this.picked = this.picked === kind ? undefined : kind
    this.hasPicked = true
  }

  /** Whether there was a choice to apply. */
  applyFilter(): boolean {
    if (!this.picked) return false
    this.filter = this.picked
    this.isFiltered = this.hasPicked && this.picked !== 'all'
    return true
  }

  private get found(): AgendaContact[] {
    // Nobody pays or charges themselves.
    const own = userDataState.phone
    const contacts = (this.source.contacts ?? []).filter(contact => contact.phone !== own && fits[this.filter](contact))
    if (!this.searched) return contacts
    const wanted = folded(this.searched.trim())
    // As people write numbers, and as this list does.
    const digits = /^[+\d\s()-]+$/.test(this.searched) ? this.searched.replace(/\D/g, '').replace(/^0+/, '') : ''
    return contacts.filter(({name, phone}) => folded(name).includes(wanted) || (digits && phone.includes(digits)))
  }

  /** Letters, each followed by whose name begins with it; results of a search stand alone. */
  get lines(): AgendaLine[] {
    if (this.searched) return linesOf(this.found)
    const groups = new Map<string, AgendaContact[]>()
    // The database knows neither accents nor small letters: Álvaro would stand after Zoe.
    const sorted = [...this.found].sort((one, other) => (folded(one.name) < folded(other.name) ? -1 : 1))
    for (const contact of sorted) {
      const letter = folded(initialsOf(contact.name || contact.phone).trim()).toUpperCase()
      if (!letter) continue
      const group = groups.get(letter)
      if (group) group.push(contact)
      else groups.set(letter, [contact])
    }
    return [...groups].flatMap(([letter, contacts]) => [{letter}, ...linesOf(contacts)])
  }

  get emptyText() {
    return this.searched
      ? 'Lo sentimos no se han encontrado resultados con la búsqueda ingresada.'
      : nothing[this.filter]
  }
}

/** What somebody can be reached by; nothing when they have neither. */
export function accountLabel({hasWallet, hasBankAccount}: AgendaContact): string {
  if (hasWallet) return hasBankAccount ? 'Multicuenta' : 'Orvel Pay'
  return hasBankAccount ? 'Cuenta Bancaria' : ''
}
