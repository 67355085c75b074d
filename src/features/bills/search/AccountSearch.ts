import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '@/values/rut'
import type {UserAccount} from '../UserAccount'

/** Everything in a person's name, or only what they owe to highways. */
export type SearchKind = 'rut' | 'tag'

export type FoundAccount = {account: UserAccount; isTicked: boolean}

/** Accounts that the person doesn't have yet. */
export class AccountSearch {
  /** Whose accounts each search looks for. */
  ruts: Record<SearchKind, string> = {rut: ownRut(), tag: ownRut()}
  /** Of what has been found. */
  kind: SearchKind = 'rut'
  found: FoundAccount[] = []

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** As it is sent. */
  plainRut(kind: SearchKind) {
    return stripRutPunctuation(this.ruts[kind])
  }

  canSearch(kind: SearchKind) {
    return isValidRut(this.plainRut(kind))
  }

  /** The next search of this kind begins with the person's own RUT. */
  forget(kind: SearchKind) {
    this.ruts[kind] = ownRut()
  }

  get ticked(): UserAccount[] {
    return this.found.filter(({isTicked}) => isTicked).map(({account}) => account)
  }

  /** Gets its dots and hyphen as soon as it is whole. */
  typeRut(kind: SearchKind, text: string) {
    const plain = stripRutPunctuation(typedRut(text)).toUpperCase()
    this.ruts[kind] = isValidRut(plain) ? formatRut(plain) : plain
  }

  /** All of them are wanted until the person says otherwise. */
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
