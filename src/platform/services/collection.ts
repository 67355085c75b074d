import {setting} from '../settings'
import {sendToSink} from './sinks'

/* Switches of external services, which the local back end replaces. */

const optionKeys = {
  apiKey: 'FIREBASE_CURRENT_KEY',
  appId: 'FIREBASE_MOBILESDK_APP_ID',
  projectNumber: 'FIREBASE_PROJECT_NUMBER',
  projectId: 'PROJECT_ID',
  storageBucket: 'STORAGE_BUCKET',
}

/** Throws if a setting of Firebase is missing: without them there are no pushes, reports or remote configuration. */
export async function createPlatformApp(name: string): Promise<void> {
  const missing = Object.values(optionKeys).find(key => !setting(key))
  if (missing) throw new Error(`${name}: the setting ${missing} is missing`)
}

export const enableAnalyticsCollection = () => sendToSink('firebase', {collectionEnabled: true})

/** Also allows the network to connect events with the device's advertising id. */
export const enableAdvertiserTracking = () =>
  sendToSink('social', {advertiserTrackingEnabled: true, advertiserIdCollectionEnabled: true})

export const enableAutomaticEvents = () => sendToSink('social', {autoLogAppEventsEnabled: true})
