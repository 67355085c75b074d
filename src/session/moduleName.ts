import {preferences} from '@/platform/preferences'

/** Stores whether the user is in the app's home or in the wallet's. Other software on the phone reads it. */
export const updateModuleName = (name: 'orvel_app' | 'dravi_billetera') =>
  preferences.write('kModuleNamePreferenceKey', name)
