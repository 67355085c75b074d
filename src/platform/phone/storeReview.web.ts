import {log} from '../log'

/** There is no app store for the browser build. */
export const storeReview = {
  async isAvailable(): Promise<boolean> {
    log.debug('[storeReview] There is no shop to review the app in')
    return false
  },
  async request(): Promise<void> {},
}
