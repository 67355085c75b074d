import {makeAutoObservable} from 'mobx'
import {openRoutes} from '../../../design/navigation'
import {preferences} from '../../../platform/preferences'
import {afterLifecycleChange} from '../../../session/lifecycle'
import {perUser} from '../../../session/perUser'

const shownAtKey = 'kDigitalCardIsSensitiveData'
const page = '/orvelpay/tarjetas/digital'
const secondsInSight = 60

/** Whether the digital card's number, expiry and code are covered. */
class CardSecrets {
  areHidden = true

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  hide() {
    this.areHidden = true
  }

  /** The person has asked to see them. */
  async show() {
    this.areHidden = false
    await preferences.write(shownAtKey, String(Date.now()))
  }

  /** Who comes back to the app after a minute finds them covered. */
  async checkCardSensitiveData() {
    if (!openRoutes().some(({name}) => name === page)) return
    const shownAt = Number((await preferences.read(shownAtKey)) ?? NaN)
    if (!(Date.now() - shownAt < secondsInSight * 1000)) this.hide()
  }
}

export const cardSecrets = perUser(() => new CardSecrets())

afterLifecycleChange.add(state => {
  if (state === 'resumed') void cardSecrets().checkCardSensitiveData()
})
