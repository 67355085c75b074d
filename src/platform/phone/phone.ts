import * as Application from 'expo-application'
import * as Device from 'expo-device'
import {Platform} from 'react-native'
import type {Phone} from './phoneInfo'

export async function readPhone(): Promise<Phone> {
  const id = Platform.OS === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()
  return {
    id: id ?? '',
    appVersion: Application.nativeApplicationVersion ?? '',
    system: Platform.OS === 'android' ? 'Android' : 'iOS',
    systemVersion: Device.osVersion ?? '',
    brand: Device.brand ?? '',
    model: Device.modelName ?? '',
    isPhysical: Device.isDevice,
  }
}
