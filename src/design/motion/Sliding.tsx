/*
 * Moves its content through an animated position that the parent controls with `moveTo` on the
 * ref.
 */
import {useImperativeHandle, useState} from 'react'
import {Animated, Easing} from 'react-native'
import type {SlidingProps} from './frames'
import {lessMotion} from './lessMotion'

const ease = Easing.bezier(0.25, 0.1, 0.25, 1)

/** Content that can be moved without rendering it again. */
export function Sliding({ref, style, children}: SlidingProps) {
  const [place] = useState(() => new Animated.ValueXY())
  useImperativeHandle(
    ref,
    () => ({
      moveTo: (x, y, ms) =>
        new Promise(settle => {
          if (ms > 0 && !lessMotion.isWanted) {
            const move = Animated.timing(place, {toValue: {x, y}, duration: ms, easing: ease, useNativeDriver: true})
            // `finished` is false if a later move or an unmount stops this one.
            return move.start(({finished}) => settle(finished))
          }
          // Setting the value also stops a running move, whose promise then settles with false.
          place.setValue({x, y})
          settle(true)
        }),
    }),
    [place],
  )
  return <Animated.View style={[style, {transform: place.getTranslateTransform()}]}>{children}</Animated.View>
}
