import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '@/values/rut'
import type {UserAccount} from '../UserAccount'

/** `rut` finds all accounts of a RUT, `tag` only those at highways. */
export type SearchKind = 'rut' | 'tag'

export type FoundAccount = {account: UserAccount; isTicked: boolean}

export class AccountSearch {
  /** The RUT in the form of each search. */
  ruts: Record<SearchKind, string> = {rut: ownRut(), tag: ownRut()}
  /** The search that `found` belongs to. */
  kind: SearchKind = 'rut'
  found: FoundAccount[] = []

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** The RUT without dots and hyphen, as it is sent. */
  plainRut(kind: SearchKind) {
    return stripRutPunctuation(this.ruts[kind])
  }

  canSearch(kind: SearchKind) {
    return isValidRut(this.plainRut(kind))
  }

  /** Puts the user's own RUT back into the form. */
  forget(kind: SearchKind) {
    this.ruts[kind] = ownRut()
  }

  get ticked(): UserAccount[] {
    return this.found.filter(({isTicked}) => isTicked).map(({account}) => account)
  }

  /** Formats the RUT once it is complete. */
  typeRut(kind: SearchKind, text: string) {
    const plain = stripRutPunctuation(typedRut(text)).toUpperCase()
    this.ruts[kind] = isValidRut(plain) ? formatRut(plain) : plain
  }

  /** Sets the results, all of them ticked. */
  take(kind: SearchKind, accounts: UserAccount[]) {
    this.kind = kind
    this.found = accounts.map(account => ({account, isTicked: true}))
  }

  tick(found: FoundAccount) {
    found.isTicked = !found.isTicked
  }
}

function ownRut() {
  const rut = stripRutPunctuation(userDataState.current.usuario.rut)
  return isValidRut(rut) ? formatRut(rut) : ''
}

export const accountSearch = perUser(() => new AccountSearch())
