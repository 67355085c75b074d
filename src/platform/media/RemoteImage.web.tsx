import {Image} from 'react-native'
import type {RemoteImageProps} from './remoteImageProps'

export function RemoteImage({url, fit, tint, onLoad, onError, style}: RemoteImageProps) {
  return <Image source={{uri: url}} resizeMode={fit} tintColor={tint} onLoad={onLoad} onError={onError} style={style} />
}
