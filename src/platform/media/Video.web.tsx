import {View} from 'react-native'
import type {VideoProps} from './videoProps'
import {log} from '../log'

export function Video({url, onReady, onFailed, style}: VideoProps) {
  const fail = () => {
    log.error('Error initializing videoPlayerController: ', url)
    onFailed()
  }
  return (
    <View style={style}>
      <video
        src={url}
        autoPlay
        loop
        muted
        playsInline
        onCanPlay={onReady}
        onError={fail}
        style={{width: '100%', height: '100%', objectFit: 'cover'}}
      />
    </View>
  )
}
