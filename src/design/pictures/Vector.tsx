import {useEffect, useState} from 'react'
import {AccessibilityInfo, Animated, Easing} from 'react-native'
import {SvgXml} from 'react-native-svg'
import type {Moving, VectorProps} from './drawing'

export function Vector({box, svg, fit, label, motion, style}: VectorProps) {
  const moved = useMotion(motion)
  return (
    <Animated.View
      accessible={!!label}
      accessibilityRole={label ? 'image' : undefined}
      accessibilityLabel={label}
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

function useMotion(motion?: Moving['motion']) {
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

  if (motion === 'turn') {
    return {transform: [{rotate: progress.interpolate({inputRange: [0, 1], outputRange: ['0deg', '360deg']})}]}
  }
  if (motion === 'float') {
    return {transform: [{translateY: progress.interpolate({inputRange: [0, 0.5, 1], outputRange: [0, -6, 0]})}]}
  }
  return motion && {opacity: progress.interpolate({inputRange: [0, 0.5, 1], outputRange: [1, 0.25, 1]})}
}
