import {StyleSheet, View} from 'react-native'
import {Motion} from '../motion/Motion'
import {kitBlue, kitDisabledFill, kitWhite} from '../palette'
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
    <Tap role="switch" checked={isOn} label={label} onPress={onChange && (() => onChange(!isOn))} reach={8}>
      <View style={[styles.track, {backgroundColor: isOn ? kitBlue : kitDisabledFill}]}>
        <Motion key={String(isOn)} frames={[{x: isOn ? 0 : travel}, {x: isOn ? travel : 0}]} ms={150}>
          <View style={styles.thumb} />
        </Motion>
      </View>
    </Tap>
  )
}

const styles = StyleSheet.create({
  track: {width: 48, height: 28, padding: 3, borderRadius: 14},
  thumb: {width: 22, height: 22, borderRadius: 11, backgroundColor: kitWhite},
})
