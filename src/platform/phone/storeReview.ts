import * as StoreReview from 'expo-store-review'

/** The app store's prompt to review the app. The store decides whether it appears. */
export const storeReview = {
  isAvailable: (): Promise<boolean> => StoreReview.isAvailableAsync(),
  request: (): Promise<void> => StoreReview.requestReview(),
}
