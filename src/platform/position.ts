import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  hasServicesEnabledAsync,
  requestForegroundPermissionsAsync,
  type LocationObject,
  type LocationPermissionResponse,
} from 'expo-location'
import {PositionHolder, type LocationPermission, type Place} from './PositionHolder'

export type {LocationPermission, Place}

export const position = new PositionHolder({
  permission: () => getForegroundPermissionsAsync().then(permissionOf),
  request: () => requestForegroundPermissionsAsync().then(permissionOf),
  isOn: hasServicesEnabledAsync,
  locate: () => getCurrentPositionAsync({accuracy: Accuracy.Highest}).then(placeOf),
  async recall() {
    const known = await getLastKnownPositionAsync()
    return known ? placeOf(known) : undefined
  },
})

function permissionOf({granted, canAskAgain}: LocationPermissionResponse): LocationPermission {
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'permanentlyDenied'
}

const placeOf = ({coords: {latitude, longitude}}: LocationObject): Place => ({latitude, longitude})
