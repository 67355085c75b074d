import {log} from '../log'

/** A page in a browser comes from no shop. */
export const storeReview = {
  async isAvailable(): Promise<boolean> {
    log.debug('[storeReview] There is no shop to review the app in')
    return false
  },
  async request(): Promise<void> {},
}
