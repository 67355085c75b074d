import {setting} from '../settings'
import {sendToSink} from './sinks'

/* Switches of the outside services, for which the local back end stands in. */

const optionKeys = {
  apiKey: 'FIREBASE_CURRENT_KEY',
  appId: 'FIREBASE_MOBILESDK_APP_ID',
  projectNumber: 'FIREBASE_PROJECT_NUMBER',
  projectId: 'PROJECT_ID',
  storageBucket: 'STORAGE_BUCKET',
}

/** Without its options the mobile platform gives the app nothing: no pushes, reports or remote configuration. */
export async function createPlatformApp(name: string): Promise<void> {
  const missing = Object.values(optionKeys).find(key => !setting(key))
  if (missing) throw new Error(`${name}: the setting ${missing} is missing`)
}

export const enableAnalyticsCollection = () => sendToSink('firebase', {collectionEnabled: true})

/** Also lets the network connect events with the device's advertiser id. */
export const enableAdvertiserTracking = () =>
  sendToSink('social', {advertiserTrackingEnabled: true, advertiserIdCollectionEnabled: true})

export const enableAutomaticEvents = () => sendToSink('social', {autoLogAppEventsEnabled: true})
