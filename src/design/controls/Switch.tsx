import {StyleSheet, View} from 'react-native'
import {Motion} from '../motion/Motion'
import {kitButtonBlue, kitDisabledFill, kitWhite} from '../palette'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type SwitchProps = {
  isOn: boolean
  /** Without it the switch is read-only. */
  onChange?: (isOn: boolean) => unknown
  /** Text for screen readers: the text beside the switch. */
  label: AnyText
}

const travel = 20

export function Switch({isOn, onChange, label}: SwitchProps) {
  return (
    <Tap
      role="switch"
      checked={isOn}
      label={label}
      onPress={onChange && (() => onChange(!isOn))}
      reach={8}
      style={[styles.track, isOn && styles.on]}
    >
      <Motion key={String(isOn)} frames={[{x: isOn ? 0 : travel}, {x: isOn ? travel : 0}]} ms={150}>
        <View style={styles.thumb} />
      </Motion>
    </Tap>
  )
}

// Track and thumb have borders, because high contrast removes backgrounds.
const styles = StyleSheet.create({
  track: {
    width: 48,
    height: 28,
    padding: 2,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: kitDisabledFill,
    backgroundColor: kitDisabledFill,
  },
  on: {borderColor: kitButtonBlue, backgroundColor: kitButtonBlue},
  thumb: {width: 22, height: 22, borderWidth: 11, borderRadius: 11, borderColor: kitWhite},
})
