import {authenticateAsync, hasHardwareAsync, isEnrolledAsync} from 'expo-local-authentication'
import {Platform} from 'react-native'

/** Whether the phone can recognise its owner by finger or face. */
export async function isAvailable(): Promise<boolean> {
  return (await hasHardwareAsync()) && (await isEnrolledAsync())
}

/** The owner shows finger or face; the phone's own code is good enough only where `allowsCode` says so. */
export async function confirm(reason: string, {allowsCode = false} = {}): Promise<boolean> {
  const {success} = await authenticateAsync({
    // An iPhone has its own title and shows one text below it.
    promptMessage: Platform.OS === 'ios' ? reason : 'Verificación de identidad',
    promptDescription: reason,
    cancelLabel: 'Cancelar',
    disableDeviceFallback: !allowsCode,
  })
  return success
}
