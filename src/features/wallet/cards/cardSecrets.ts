import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {preferences} from '@/platform/preferences'
import {keepScreenPrivate} from '@/platform/phone/screenPrivacy'
import {afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'
import {perUser} from '@/session/perUser'
import type {CardSecrets} from './cardRecords'

const shownAtKey = 'kDigitalCardIsSensitiveData'
const secondsInSight = 60

/** Number, expiry and CVV of the card on the screen. They are only kept here, while the user looks at them. */
class ShownCardSecrets {
  private data: CardSecrets | undefined = undefined
  private isAppInUse = true

  constructor() {
    makeAutoObservable<this, 'data'>(this, {data: observableRef}, {autoBind: true})
  }

  get areHidden() {
    return !this.data
  }

  /** `undefined` while the app is in the background, when the system takes a screenshot of it. */
  get inSight() {
    return this.isAppInUse ? this.data : undefined
  }

  hide() {
    if (!this.data) return
    this.data = undefined
    keepScreenPrivate(false)
  }

  /** Call it only after the user has given the PIN. */
  async show(data: CardSecrets) {
    this.data = data
    keepScreenPrivate(true)
    await preferences.write(shownAtKey, String(Date.now()))
  }

  /** Hides the data when the user comes back after more than a minute. */
  async checkCardSensitiveData() {
    const shownAt = Number((await preferences.read(shownAtKey)) ?? NaN)
    const shownMs = Date.now() - shownAt
    // A negative time means that the phone's clock was set back: the real one is unknown.
    if (!(shownMs >= 0 && shownMs < secondsInSight * 1000)) this.hide()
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
