import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  hasServicesEnabledAsync,
  requestForegroundPermissionsAsync,
  watchPositionAsync,
  type LocationObject,
  type LocationPermissionResponse,
} from 'expo-location'
import {log} from './log'
import {PositionHolder, type LocationPermission, type Place} from './PositionHolder'

export {santiago} from './PositionHolder'
export type {LocationPermission, Place}

export const position = new PositionHolder({
  permission: () => getForegroundPermissionsAsync().then(permissionOf),
  request: () => requestForegroundPermissionsAsync().then(permissionOf),
  isOn: hasServicesEnabledAsync,
  locate: () => getCurrentPositionAsync({accuracy: Accuracy.Highest}).then(placeOf),
  async recall() {
    const known = await getLastKnownPositionAsync()
    return known ? {place: placeOf(known), at: known.timestamp} : undefined
  },
  watch(tell, metres, fail) {
    const options = {accuracy: Accuracy.Highest, distanceInterval: metres}
    const watching = watchPositionAsync(
      options,
      found => tell(placeOf(found)),
      () => fail(false),
    )
    watching.catch(error => {
      log.error('Error obteniendo la nueva ubicación ', error)
      fail(true)
    })
    return () =>
      void watching.then(
        ({remove}) => remove(),
        () => {},
      )
  },
})

function permissionOf({granted, canAskAgain}: LocationPermissionResponse): LocationPermission {
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'permanentlyDenied'
}

const placeOf = ({coords: {latitude, longitude}}: LocationObject): Place => ({latitude, longitude})
