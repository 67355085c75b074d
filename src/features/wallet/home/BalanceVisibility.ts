import {makeAutoObservable, runInAction} from 'mobx'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {perUser} from '@/session/perUser'

const kShowAmountInHomePage = 'kShowAmountInHomePage'

/** Whether the balance is shown. The phone stores the user's choice. */
class BalanceVisibility {
  /** Hidden until the stored choice is loaded. */
  isShown = false

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
    void this.recall()
  }

  private async recall() {
    try {
      const isShown = (await preferences.read(kShowAmountInHomePage)) !== 'false'
      runInAction(() => (this.isShown = isShown))
    } catch (error) {
      log.error('[initAmountConfiguration] error ', error)
    }
  }

  async toggle() {
    this.isShown = !this.isShown
    await preferences.write(kShowAmountInHomePage, String(this.isShown))
  }
}

export const balanceVisibility = perUser(() => new BalanceVisibility())
