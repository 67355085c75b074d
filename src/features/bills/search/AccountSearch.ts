import {makeAutoObservable} from 'mobx'
import {userDataState} from '../../../session/appState'
import {perUser} from '../../../session/perUser'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '../../../values/rut'
import type {UserAccount} from '../UserAccount'

/** Everything in a person's name, or only what they owe to highways. */
export type SearchKind = 'rut' | 'tag'

export type FoundAccount = {account: UserAccount; isTicked: boolean}

/** Whose accounts are looked for, and what has been found. */
export class AccountSearch {
  kind: SearchKind = 'rut'
  rut = ''
  found: FoundAccount[] = []

  constructor() {
    const {rut} = userDataState.current.usuario
    if (isValidRut(rut)) this.rut = formatRut(rut)
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** As it is sent. */
  get plainRut() {
    return stripRutPunctuation(this.rut)
  }

  get canSearch() {
    return isValidRut(this.plainRut)
  }

  get ticked(): UserAccount[] {
    return this.found.filter(({isTicked}) => isTicked).map(({account}) => account)
  }

  /** Gets its dots and hyphen as soon as it is whole. */
  typeRut(text: string) {
    const plain = stripRutPunctuation(typedRut(text)).toUpperCase()
    this.rut = isValidRut(plain) ? formatRut(plain) : plain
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

export const accountSearch = perUser(() => new AccountSearch())
