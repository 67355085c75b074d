import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perFlow} from '@/session/perFlow'
import {perUser} from '@/session/perUser'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '@/values/rut'
import type {UserAccount} from '../UserAccount'

/** `rut` finds all accounts of a RUT, `tag` only those at highways. */
export type SearchKind = 'rut' | 'tag'

export type FoundAccount = {account: UserAccount; isTicked: boolean}

/** The RUTs in the forms of the searches. */
class AccountSearch {
  ruts: Record<SearchKind, string> = {rut: ownRut(), tag: ownRut()}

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

  /** Formats the RUT once it is complete. */
  typeRut(kind: SearchKind, text: string) {
    const plain = stripRutPunctuation(typedRut(text)).toUpperCase()
    this.ruts[kind] = isValidRut(plain) ? formatRut(plain) : plain
  }
}

/** The results of a search. At first, all of them are ticked. */
export class FoundAccounts {
  readonly found: FoundAccount[]

  constructor(
    readonly kind: SearchKind = 'rut',
    readonly rut = '',
    accounts: UserAccount[] = [],
  ) {
    this.found = accounts.map(account => ({account, isTicked: true}))
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get ticked(): UserAccount[] {
    return this.found.filter(({isTicked}) => isTicked).map(({account}) => account)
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

export const foundAccounts = perFlow(() => new FoundAccounts())
