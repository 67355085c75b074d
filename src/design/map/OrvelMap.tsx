import {useEffect, useState, type ComponentType} from 'react'
import {AppState, StyleSheet, View} from 'react-native'
import {log} from '@/platform/log'
import {position} from '@/platform/position'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {OrvelLoader} from '../OrvelLoader'
import type {MapProps} from './mapProps'

let Surface: ComponentType<MapProps> | undefined

/** Loads the map component before the first map is shown. */
export async function fetchMap() {
  const {MapSurface, wakeLibrary} = await import('./MapSurface')
  wakeLibrary()
  Surface = MapSurface
}

/**
 * A map that fills its frame. Its code is loaded on first use. It must be the last child of its parent, although it
 * lies below its siblings: that way keyboard and screen readers reach the back button and the list before the markers.
 */
export function OrvelMap(props: MapProps) {
  const [isReady, setIsReady] = useState(!!Surface)
  useEffect(() => {
    if (isReady) return
    let timer: ReturnType<typeof setTimeout>
    let isHere = true
    const load = () =>
      fetchMap().then(
        () => isHere && setIsReady(true),
        error => {
          log.error('[OrvelMap] The map could not be fetched', error)
          if (isHere) timer = setTimeout(load, 3000)
        },
      )
    void load()
    return () => {
      isHere = false
      clearTimeout(timer)
    }
  }, [isReady])

  const lookAgain = useEffectEvent(() => props.camera.view && props.onIdle?.(props.camera.view))
  useEffect(() => {
    const watch = AppState.addEventListener('change', state => {
      if (state !== 'active') return position.pause()
      position.resume()
      // The user may have granted the permission in the phone's settings.
      lookAgain()
    })
    return () => watch.remove()
  }, [])

  return (
    <View style={styles.frame}>
      {Surface ? (
        <Surface {...props} />
      ) : (
        <View style={styles.waiting}>
          <OrvelLoader size={56} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: {...StyleSheet.absoluteFill, zIndex: -1, backgroundColor: '#F3F1EA', overflow: 'hidden'},
  waiting: {flex: 1, justifyContent: 'center'},
})
