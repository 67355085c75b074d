import {useVideoPlayer, VideoView} from 'expo-video'
import {useEffect} from 'react'
import type {VideoProps} from './videoProps'
import {log} from '../log'
import {useEffectEvent} from '../useEffectEvent'

/** Plays a short video in a loop, without sound or controls. */
export function Video({url, onReady, onFailed, style}: VideoProps) {
  const player = useVideoPlayer(url, film => {
    film.loop = true
    film.muted = true
    // By default, even a muted player stops the user's music and keeps the screen on.
    film.audioMixingMode = 'mixWithOthers'
    film.keepScreenOnWhilePlaying = false
    film.play()
  })
  const tell = useEffectEvent((status: string, reason?: string) => {
    if (status === 'readyToPlay') onReady()
    if (status !== 'error') return
    log.error('Error initializing videoPlayerController: ', reason)
    onFailed()
  })
  useEffect(() => {
    const listening = player.addListener('statusChange', ({status, error}) => tell(status, error?.message))
    return () => listening.remove()
  }, [player])
  return <VideoView player={player} style={style} contentFit="cover" nativeControls={false} />
}
