import {Linking, Platform} from 'react-native'

/** Opens the settings of this app, for example its permissions. Returns `false` if that is impossible. */
export async function openAppSettings(): Promise<boolean> {
  await Linking.openSettings()
  return true
}

/** Opens the settings of the location service. Returns `false` if that is impossible. */
export async function openLocationSettings(): Promise<boolean> {
  if (Platform.OS === 'android') await Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS')
  else await Linking.openSettings()
  return true
}
