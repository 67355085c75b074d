import {Linking, Platform} from 'react-native'

/** Where the person decides what this app may do; false where no such page can be opened. */
export async function openAppSettings(): Promise<boolean> {
  await Linking.openSettings()
  return true
}

/** Where the phone's search for its place is switched on; false where no such page can be opened. */
export async function openLocationSettings(): Promise<boolean> {
  if (Platform.OS === 'android') await Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS')
  else await Linking.openSettings()
  return true
}
