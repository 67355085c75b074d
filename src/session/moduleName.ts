import {preferences} from '@/platform/preferences'

/** Which home the person is in: the app's own or the wallet's. What reads it lies outside the app. */
export const updateModuleName = (name: 'orvel_app' | 'dravi_billetera') =>
  preferences.write('kModuleNamePreferenceKey', name)
