import {makeAutoObservable, runInAction} from 'mobx'
import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {perUser} from '../../../session/perUser'
import type {Alliances} from '../../../values/enumerations'
import {list, record, text} from '../../../values/records'

const known: Alliances[] = ['latam', 'cencosud', 'sky']

const readAlliances = record({brio_alianzas: list(text)})

/** The partner programmes, in the order in which they are offered. */
class AlliancesStore {
  kinds: Alliances[] = ['cencosud', 'sky']

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What is known stays when the answer does not come. */
  async load() {
    const options = {baseUrl: AppConfig.endpoints.securityTepBase, checkStatus: false, showLoader: false, timeout: 5}
    const {jsonResponse} = await sendSignedPost(paths.configuration, {configuraciones: ['brio_alianzas']}, options)
    try {
      const offered = readAlliances(jsonResponse.data).brio_alianzas
      runInAction(() => (this.kinds = offered.flatMap(name => known.find(kind => kind === name) ?? [])))
    } catch (error) {
      log.debug('[loadAlliances] ', error)
    }
  }
}

export const alliances = perUser(() => new AlliancesStore())
