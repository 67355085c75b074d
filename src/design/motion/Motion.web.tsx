import {useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import type {Frame, MotionProps} from './frames'

/** The browser moves it by itself, also while scripts are busy. */
export function Motion({frames, ms, loops = false, delay = 0, curve = 'ease-out', style, children}: MotionProps) {
  const [moving] = useState(() => {
    const keyframes = Object.fromEntries(
      frames.map((frame, index) => [`${(index / (frames.length - 1)) * 100}%`, rules(frame)]),
    )
    const animation = {
      animationKeyframes: [keyframes],
      animationDuration: `${ms}ms`,
      animationDelay: `${delay}ms`,
      animationTimingFunction: curve,
      animationIterationCount: loops ? 'infinite' : 1,
      animationFillMode: 'both',
    }
    return StyleSheet.create({view: animation as ViewStyle}).view
  })
  return <View style={[style, moving]}>{children}</View>
}

function rules({opacity = 1, scale = 1, x = 0, y = 0, degrees = 0}: Frame) {
  return {opacity, transform: `translate(${x}px, ${y}px) rotate(${degrees}deg) scale(${scale})`}
}
