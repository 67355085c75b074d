import {
  allowScreenCaptureAsync,
  disableAppSwitcherProtectionAsync,
  enableAppSwitcherProtectionAsync,
  preventScreenCaptureAsync,
} from 'expo-screen-capture'
import {Platform} from 'react-native'
import {log} from '../log'

/** Whether what the screen shows stays out of pictures of it, and of the list of open apps. */
export function keepScreenPrivate(isOn: boolean) {
  change(isOn).catch(error => log.error('[keepScreenPrivate] error: ', error))
}

async function change(isOn: boolean) {
  await (isOn ? preventScreenCaptureAsync() : allowScreenCaptureAsync())
  // Elsewhere the first call does this too.
  if (Platform.OS === 'ios') await (isOn ? enableAppSwitcherProtectionAsync(1) : disableAppSwitcherProtectionAsync())
}
