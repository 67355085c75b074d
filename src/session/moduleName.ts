import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'

/** Which home the person is in: the app's own or the wallet's. What reads it lies outside the app. */
export async function updateModuleName(name: 'orvel_app' | 'dravi_billetera'): Promise<void> {
  try {
    await preferences.write('kModuleNamePreferenceKey', name)
  } catch (error) {
    log.error('[updateModuleName]. Exception ', error)
  }
}
