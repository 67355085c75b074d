import {
  createPlatformApp,
  enableAdvertiserTracking,
  enableAnalyticsCollection,
  enableAutomaticEvents,
} from '@/platform/services/collection'
import {configureCrashReporting} from '@/platform/services/crashReports'
import {log} from '@/platform/log'
import {setUpRemoteConfig} from '@/session/remoteSettings'
import {onAppLink} from './appLinks'
import {setUpPush} from './push'

const platformSteps = {
  createPlatformApp: () => createPlatformApp('OrvelApp'),
  setUpPush: () => setUpPush(),
  configureCrashReporting,
  onAppLink,
  setUpRemoteConfig,
  enableAnalyticsCollection,
}

export type PlatformSteps = typeof platformSteps

/** The Firebase services in their order. The first one that fails stops the others. */
export async function configureFirebase(steps: PlatformSteps = platformSteps): Promise<void> {
  const beside = (running: Promise<void>) => running.catch(error => log.debug('[configureFirebase] error-> ', error))
  try {
    await steps.createPlatformApp()
    await steps.setUpPush()
    void beside(steps.configureCrashReporting())
    void beside(steps.onAppLink())
    await steps.setUpRemoteConfig()
    void beside(steps.enableAnalyticsCollection())
  } catch (error) {
    log.debug('[configureFirebase] error-> ', error)
  }
}

export async function setMetaAppTrackingTransparencyPermission(): Promise<void> {
  try {
    await enableAdvertiserTracking()
    await enableAutomaticEvents()
  } catch (error) {
    log.debug('[setMetaAppTrackingTransparencyPermission] error ', error)
  }
}
