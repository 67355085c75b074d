/*
 * Counts down from `seconds` in a ring with the number inside, and reports each step to the
 * caller, who does the hiding. An interval updates `left`, from which the number, the spoken label
 * and the arc are derived.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreen, kitWhite} from '@/design/palette'
import {Vector} from '@/design/pictures/Vector'
import {mediumTextStyle} from '@/design/text'
import {twoDigits} from '@/values/dates'
import {useEffectEvent} from '@/platform/useEffectEvent'

type CountdownRingProps = {
  size?: number
  /**
   * Must be above 0, because the arc's length is divided by it.
   */
  seconds?: number
  /** Called every second with the seconds left, down to 0. */
  onTick: (left: number) => void
}

/**
 * Half of the 2 wide stroke lies outside the radius: 15 + 1 = 16 just fills the box of 32.
 */
const radius = 15
const around = 2 * Math.PI * radius

/** Shows how many seconds something stays visible. */
export function CountdownRing({size = 32, seconds = 60, onTick}: CountdownRingProps) {
  const [left, setLeft] = useState(seconds)
  // Reaches the current `onTick` without making it a dependency, so a new callback does not
  // restart the countdown.
  const tell = useEffectEvent(onTick)
  useEffect(() => {
    // Compares times, because timers may be paused while the app is in the background.
    const end = Date.now() + seconds * 1000
    const timer = setInterval(() => {
      // A tick at 10.02 of 60 seconds leaves 49.98, which rounds to 50.
      const now = Math.max(0, Math.round((end - Date.now()) / 1000))
      if (now === 0) clearInterval(timer)
      setLeft(now)
      tell(now)
    }, 1000)
    return () => clearInterval(timer)
  }, [seconds])
  const ring = `<circle cx="16" cy="16" r="${radius}" fill="none" stroke-width="2"`
  // With 45 of 60 seconds left, a quarter of about 94.2 is covered in blue.
  const gone = around * (1 - left / seconds)
  return (
    <View
      accessible
      role="timer"
      aria-label={`Segundos hasta ocultar los datos: ${left}`}
      style={[styles.ring, {width: size, height: size}]}
    >
      <View style={StyleSheet.absoluteFill}>
        <Vector
          box={[32, 32]}
          fit="xMidYMid meet"
          style={{width: size, height: size}}
          svg={`${ring} stroke="${kitGreen}"/>${ring} stroke="${kitBlue}" stroke-opacity="0.75" stroke-dasharray="${gone} ${around}" transform="rotate(-90 16 16)"/>`}
        />
      </View>
      <Text aria-hidden style={mediumTextStyle(kitWhite)}>
        {twoDigits(left)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({ring: {alignItems: 'center', justifyContent: 'center'}})
