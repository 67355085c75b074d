/*
 * Plays keyframes through one animated value that runs from 0 to 1. The effect drives this value,
 * and the style derives opacity and transform from it, so that no step needs a new render.
 */
import {useEffect, useState} from 'react'
import {Animated, Easing} from 'react-native'
import type {Frame, MotionProps} from './frames'
import {lessMotion} from './lessMotion'

const curves = {
  linear: Easing.linear,
  'ease-out': Easing.out(Easing.ease),
  'ease-in-out': Easing.inOut(Easing.ease),
}

/** Animates its content once or in a loop, starting when it appears. */
export function Motion({frames, ms, loops = false, delay = 0, curve = 'ease-out', style, children}: MotionProps) {
  const [progress] = useState(() => new Animated.Value(0))
  // Endless rotation means "wait", so it continues with reduced motion.
  const isNeeded = loops && frames.some(({degrees}) => degrees === 360)
  useEffect(() => {
    // Jumps to the last frame, also for loops without a full turn.
    if (lessMotion.isWanted && !isNeeded) return progress.setValue(1)
    const run = Animated.timing(progress, {
      toValue: 1,
      duration: ms,
      delay: loops ? 0 : delay,
      easing: curves[curve],
      useNativeDriver: true,
    })
    // The delay stands outside the loop, so that it passes once and not before each round.
    const movement = loops ? Animated.sequence([Animated.delay(delay), Animated.loop(run)]) : run
    movement.start()
    return () => movement.stop()
  }, [progress, ms, loops, delay, curve, isNeeded])

  // Built once: later changes of `frames` have no effect. Three frames lie at 0, 0.5 and 1; a
  // single one would give 0/0, so at least two are needed.
  const [movingStyle] = useState(() => {
    const follow = <T extends string | number>(value: (frame: Frame) => T) =>
      progress.interpolate({
        inputRange: frames.map((_, index) => index / (frames.length - 1)),
        outputRange: frames.map(value) as string[] | number[],
      })
    return {
      opacity: follow(frame => frame.opacity ?? 1),
      transform: [
        {translateX: follow(frame => frame.x ?? 0)},
        {translateY: follow(frame => frame.y ?? 0)},
        {rotate: follow(frame => `${frame.degrees ?? 0}deg`)},
        {scale: follow(frame => frame.scale ?? 1)},
      ],
    }
  })
  return <Animated.View style={[style, movingStyle]}>{children}</Animated.View>
}
