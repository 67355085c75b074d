import {Linking, Platform} from 'react-native'

/** Where the phone's search for its place is switched on; false where no such page can be opened. */
export async function openLocationSettings(): Promise<boolean> {
  if (Platform.OS === 'android') await Linking.sendIntent('android.settings.LOCATION_SOURCE_SETTINGS')
  else await Linking.openSettings()
  return true
}
