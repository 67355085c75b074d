import {useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import type {Frame, MotionProps} from './frames'

/** Animates its content with CSS, so that it keeps moving while scripts are busy. */
export function Motion({frames, ms, loops = false, delay = 0, curve = 'ease-out', style, children}: MotionProps) {
  const [moving] = useState(() => {
    const animation = {
      animationKeyframes: keyframes(frames),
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

const names = new Map<string, string>()
let sheet: CSSStyleSheet | null | undefined

/**
 * Adds the keyframes to a separate style sheet. In that of React Native Web, each new rule makes the browser restyle
 * the whole app.
 */
function keyframes(frames: Frame[]): string {
  const steps = frames.map((frame, index) => `${(index / (frames.length - 1)) * 100}% {${rules(frame)}}`).join(' ')
  const known = names.get(steps)
  if (known) return known
  const name = `motion-${names.size}`
  names.set(steps, name)
  sheet ??= document.head.appendChild(document.createElement('style')).sheet
  sheet?.insertRule(`@keyframes ${name} {${steps}}`)
  return name
}

const rules = ({opacity = 1, scale = 1, x = 0, y = 0, degrees = 0}: Frame) =>
  `opacity: ${opacity}; transform: translate(${x}px, ${y}px) rotate(${degrees}deg) scale(${scale})`
