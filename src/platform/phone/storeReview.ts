import * as StoreReview from 'expo-store-review'

/** The shop's own prompt to review the app. Whether it really comes up is the shop's decision. */
export const storeReview = {
  isAvailable: (): Promise<boolean> => StoreReview.isAvailableAsync(),
  request: (): Promise<void> => StoreReview.requestReview(),
}
