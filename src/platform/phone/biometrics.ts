import {authenticateAsync, hasHardwareAsync, isEnrolledAsync} from 'expo-local-authentication'
import {Platform} from 'react-native'

/** Whether the user has set up fingerprint or face recognition. */
export async function isAvailable(): Promise<boolean> {
  return (await hasHardwareAsync()) && (await isEnrolledAsync())
}

/** Asks the user for fingerprint or face. With `allowsCode`, the phone's passcode is accepted, too. */
export async function confirm(reason: string, {allowsCode = false} = {}): Promise<boolean> {
  const {success} = await authenticateAsync({
    // iOS has its own title and shows one text below it.
    promptMessage: Platform.OS === 'ios' ? reason : 'Verificación de identidad',
    promptDescription: reason,
    cancelLabel: 'Cancelar',
    disableDeviceFallback: !allowsCode,
  })
  return success
}
