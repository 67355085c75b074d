/*
 * Holds the phones that `load` fetched and turns them into agenda contacts when `contacts` is
 * read. Phones stay stored even if the agenda does not know them yet.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {userDataState} from '../../../session/appState'
import {perUser} from '../../../session/perUser'
import {agenda, type AgendaContact} from '../contacts/Agenda'
import {fetchFrequentPhones} from './chargesApi'

/** With whom the person has shared money of late. */
export class FrequentContacts {
  private phones: string[] = []

  constructor(
    private readonly fetch = fetchFrequentPhones,
    private readonly find = (phone: string) => agenda().find(phone),
  ) {
    makeAutoObservable<this, 'fetch' | 'find'>(this, {fetch: false, find: false}, {autoBind: true})
  }

  /** Each once, and never the person themselves. */
  get contacts(): AgendaContact[] {
    const own = String(userDataState.current.usuario.telefono)
    // An empty array drops the entry in `flatMap`: from a, a, own, b, with b not in the agenda,
    // just a remains.
    return [...new Set(this.phones)].flatMap(phone => (phone === own ? [] : (this.find(phone) ?? [])))
  }

  async load(): Promise<void> {
    const phones = await this.fetch()
    // A failed fetch keeps the earlier phones.
    if (phones !== 'failed') runInAction(() => (this.phones = phones))
  }
}

export const frequentContacts = perUser(() => new FrequentContacts())
