import {useVideoPlayer, VideoView} from 'expo-video'
import {useEffect} from 'react'
import type {VideoProps} from './filmProps'
import {log} from '../log'
import {useEffectEvent} from '../useEffectEvent'

/** A short film that fills its place: without sound or controls, again and again. */
export function Video({url, onReady, onFailed, style}: VideoProps) {
  const player = useVideoPlayer(url, film => {
    film.loop = true
    film.muted = true
    // It would silence the person's music all the same, and keep the screen on for as long as it plays, which is for ever.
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
