import {Image} from 'expo-image'
import type {RemoteImageProps} from './remoteImageProps'

/** Shows an image from a URL. Also renders SVG, which React Native's own `Image` cannot. */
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
