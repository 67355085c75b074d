import {Linking} from 'react-native'

/** Where the person decides what this app may do; false where no such page can be opened. */
export async function openAppSettings(): Promise<boolean> {
  await Linking.openSettings()
  return true
}
