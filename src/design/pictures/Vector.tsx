import {useEffect, useState} from 'react'
import {AccessibilityInfo, Animated, Easing} from 'react-native'
import {SvgXml} from 'react-native-svg'
import type {Moving} from './drawing'
import type {VectorProps} from './vectorProps'

export function Vector({box, svg, fit, label, motion, style}: VectorProps) {
  const [height, setHeight] = useState(0)
  const moved = useMotion(motion, height)
  return (
    <Animated.View
      accessible={!!label}
      accessibilityRole={label ? 'image' : undefined}
      accessibilityLabel={label}
      onLayout={motion && (event => setHeight(event.nativeEvent.layout.height))}
      style={[style, moved]}
    >
      <SvgXml
        xml={`<svg viewBox="0 0 ${box[0]} ${box[1]}" preserveAspectRatio="${fit}">${svg}</svg>`}
        width="100%"
        height="100%"
      />
    </Animated.View>
  )
}

function useMotion(motion: Moving['motion'] | undefined, height: number) {
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    if (!motion) return
    const loop = Animated.loop(
      Animated.timing(progress, {
        toValue: 1,
        duration: motion === 'turn' ? 1100 : 1800,
        easing: motion === 'turn' ? Easing.linear : Easing.inOut(Easing.ease),
        useNativeDriver: true,
      }),
    )
    let isGone = false
    void AccessibilityInfo.isReduceMotionEnabled().then(isStill => {
      if (!isStill && !isGone) loop.start()
    })
    return () => {
      isGone = true
      loop.stop()
    }
  }, [motion, progress])

  const between = <Value extends string | number>(start: Value, middle: Value, end: Value) =>
    progress.interpolate({inputRange: [0, 0.5, 1], outputRange: [start, middle, end] as string[]})
  switch (motion) {
    case 'turn':
      return {transform: [{rotate: between('0deg', '180deg', '360deg')}]}
    case 'float':
      return {transform: [{translateY: between(0, -0.06 * height, 0)}]}
    case 'sweep':
      return {transform: [{translateY: between(-0.34 * height, 0.34 * height, -0.34 * height)}]}
    case 'fade':
      return {opacity: between(1, 0.25, 1)}
  }
}
