import {Image} from 'expo-image'
import type {RemoteImageProps} from './remoteImageProps'

/** An image from an address, vectors too, which the system's own image view cannot draw. */
export function RemoteImage({url, fit, tint, onLoad, onError, style}: RemoteImageProps) {
  return (
    <Image
      source={{uri: url}}
      contentFit={fit}
      tintColor={tint}
      transition={200}
      onLoad={onLoad}
      onError={onError}
      style={style}
    />
  )
}
