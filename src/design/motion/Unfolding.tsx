/*
 * Multiplies the measured height of the content by a share between 0 and 1, which the effect
 * animates whenever `isOpen` changes.
 */
import {useEffect, useState} from 'react'
import {Animated, Easing, StyleSheet, View} from 'react-native'
import type {UnfoldingProps} from './frames'
import {lessMotion} from './lessMotion'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Animates its height between zero and that of its content. */
export function Unfolding({isOpen, ms, onClosed, children}: UnfoldingProps) {
  const [share] = useState(() => new Animated.Value(0))
  const [height, setHeight] = useState(0)
  const closed = useEffectEvent(onClosed)
  useEffect(() => {
    // The native driver cannot animate height, which is a matter of layout.
    const movement = Animated.timing(share, {
      toValue: isOpen ? 1 : 0,
      duration: lessMotion.isWanted ? 0 : ms,
      easing: Easing.in(Easing.ease),
      useNativeDriver: false,
    })
    // Opening again while it closes stops this movement with `finished` false, so `onClosed` is
    // not called.
    movement.start(({finished}) => finished && !isOpen && closed())
    return () => movement.stop()
  }, [isOpen, ms, share])
  return (
    <Animated.View style={[styles.frame, {height: Animated.multiply(share, height)}]}>
      <View style={styles.content} onLayout={event => setHeight(event.nativeEvent.layout.height)}>
        {children}
      </View>
    </Animated.View>
  )
}

/**
 * The content is positioned absolutely, so that it keeps its full height for `onLayout` while the
 * frame is at zero.
 */
const styles = StyleSheet.create({
  frame: {overflow: 'hidden'},
  content: {position: 'absolute', left: 0, right: 0, top: 0},
})
