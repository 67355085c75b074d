/*
 * Keeps the list of partners to offer, with one store per user. It starts with two defaults, and
 * `load` replaces them with the configured names; the components that observe `kinds` then redraw.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {perUser} from '@/session/perUser'
import type {Alliances} from '@/values/enumerations'
import {list, or, record, text} from '@/values/records'

const known: Alliances[] = ['latam', 'cencosud', 'sky']

/**
 * A missing list reads as undefined, which keeps the defaults, unlike an empty one, which clears
 * them.
 */
const readAlliances = record({brio_alianzas: or(list(text), undefined)})

/** The partner programmes, in the order in which they are offered. */
class AlliancesStore {
  kinds: Alliances[] = ['cencosud', 'sky']

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Keeps the known partners when the request fails. */
  async load() {
    const call = {baseUrl: AppConfig.endpoints.securityTepBase, timeout: 5}
    const answer = await askPath(paths.configuration, {configuraciones: ['brio_alianzas']}, readAlliances, call)
    if (answer.kind !== 'answer') return
    const {brio_alianzas: offered} = answer.data
    // Code after an `await` no longer belongs to the action, hence `runInAction`. Unknown names
    // map to an empty array and vanish, and the order of the response is kept: 'sky', 'otra',
    // 'latam' gives 'sky', 'latam'.
    if (offered) runInAction(() => (this.kinds = offered.flatMap(name => known.find(kind => kind === name) ?? [])))
  }
}

export const alliances = perUser(() => new AlliancesStore())
