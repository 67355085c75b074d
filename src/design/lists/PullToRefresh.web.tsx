/*
 * Follows touches around a `PageScroll` and slides a loader down with the finger. A touch that
 * begins at the top arms the pull, moves set its distance, and the release either refreshes or
 * lets the loader slide back. The gesture lives in a ref, as it changes at each move, while the
 * state only decides whether the loader is drawn.
 */
import {useRef, useState} from 'react'
import {StyleSheet, View, type GestureResponderEvent} from 'react-native'
import type {PullToRefreshProps, SlidingHandle} from '../motion/frames'
import {OrvelLoader} from '../OrvelLoader'
import {kitWhite} from '../palette'
import {Sliding} from '../motion/Sliding'
import {PageScroll} from './PageScroll'

/**
 * In pixels: position of the icon while refreshing, maximum distance, and distance from which releasing starts a
 * refresh.
 */
const restingDistance = 52
const maxDistance = 96
/**
 * The loader moves half as far as the finger, so a refresh takes a pull of 96 pixels.
 */
const refreshDistance = 48

/**
 * A scroll view that reloads its content when the user pulls it down. React Native Web's `RefreshControl` does nothing.
 */
export function PullToRefresh({onRefresh, offset = 0, onScroll, ...scroll}: PullToRefreshProps) {
  const sign = useRef<SlidingHandle>(null)
  const pull = useRef({x: 0, y: 0, top: 0, distance: 0, isOn: false})
  const [state, setState] = useState<'idle' | 'pulled' | 'busy'>('idle')

  const start = ({nativeEvent}: GestureResponderEvent) => {
    const {pageX, pageY} = nativeEvent.touches[0]!
    // Keeps `top` from the last scroll event. A touch that starts further down the page, or during
    // a refresh, stays without effect until it ends.
    pull.current = {...pull.current, x: pageX, y: pageY, distance: 0, isOn: pull.current.top <= 0 && state !== 'busy'}
  }
  const move = ({nativeEvent}: GestureResponderEvent) => {
    const {pageX, pageY} = nativeEvent.touches[0]!
    const {x, y, top, isOn, distance} = pull.current
    const down = pageY - y
    // A pull has to begin downwards: with the finger 20 pixels to the side, it must be at least 28
    // down. Once the loader has moved, this test no longer applies.
    if (!isOn || top > 0 || (!distance && down < Math.abs(pageX - x) + 8)) return
    pull.current.distance = Math.max(0, Math.min(maxDistance, down / 2))
    setState('pulled')
    void sign.current?.moveTo(0, pull.current.distance, 0)
  }
  const end = async () => {
    const {distance, isOn} = pull.current
    pull.current.isOn = false
    if (!isOn || !distance) return
    if (distance >= refreshDistance) {
      setState('busy')
      void sign.current?.moveTo(0, restingDistance, 200)
      await onRefresh()
    }
    // The state becomes `idle` only after this wait, because that removes the loader, which has to
    // stay visible while it slides away.
    await sign.current?.moveTo(0, 0, 200)
    setState('idle')
  }

  return (
    <View style={styles.frame} onTouchStart={start} onTouchMove={move} onTouchEnd={end} onTouchCancel={end}>
      <PageScroll
        {...scroll}
        onScroll={event => {
          pull.current.top = event.nativeEvent.contentOffset.y
          onScroll?.(event)
        }}
      />
      <Sliding ref={sign} style={[styles.sign, {top: offset - restingDistance}]}>
        {state !== 'idle' && (
          <View style={styles.plate}>
            <OrvelLoader size={24} />
          </View>
        )}
      </Sliding>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: {flex: 1, overflow: 'hidden'},
  sign: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none'},
  plate: {padding: 8, borderRadius: 20, backgroundColor: kitWhite, boxShadow: '0 2px 8px #0C122D33'},
})
