import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {preferences} from '@/platform/preferences'
import {keepScreenPrivate} from '@/platform/phone/screenPrivacy'
import {afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'
import {perUser} from '@/session/perUser'
import type {CardSecrets} from './cardRecords'

const shownAtKey = 'kDigitalCardIsSensitiveData'
export const secondsInSight = 60

/** The number, expiry and code of the card on the screen, as long as its owner looks at them. Nothing else has them. */
class ShownCardSecrets {
  private data: CardSecrets | undefined = undefined
  private isAppInUse = true

  constructor() {
    makeAutoObservable<this, 'data'>(this, {data: observableRef}, {autoBind: true})
  }

  get areHidden() {
    return !this.data
  }

  /** Nothing while the app is covered: the system takes a picture of it then. */
  get inSight() {
    return this.isAppInUse ? this.data : undefined
  }

  hide() {
    if (!this.data) return
    this.data = undefined
    keepScreenPrivate(false)
  }

  /** The person has asked for them and given the PIN. */
  async show(data: CardSecrets) {
    this.data = data
    keepScreenPrivate(true)
    await preferences.write(shownAtKey, String(Date.now()))
  }

  /** Who comes back after a minute finds them gone. */
  async checkCardSensitiveData() {
    const shownAt = Number((await preferences.read(shownAtKey)) ?? NaN)
    if (!(Date.now() - shownAt < secondsInSight * 1000)) this.hide()
  }

  async follow(state: LifecycleState) {
    if (state === 'resumed' && this.data) await this.checkCardSensitiveData()
    runInAction(() => (this.isAppInUse = state === 'resumed'))
  }

  dispose() {
    this.hide()
  }
}

export const cardSecrets = perUser(() => new ShownCardSecrets())

afterLifecycleChange.add(state => cardSecrets().follow(state))
