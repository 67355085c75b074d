import {useState} from 'react'
import {StyleSheet, View, type DimensionValue, type ViewStyle} from 'react-native'
import {Motion} from '../motion/Motion'
import {linearGradient} from '../paint'
import {hairline, kitDisabledFill} from '../palette'

type ShimmerBoxProps = {
  width: DimensionValue
  height: DimensionValue
  margin?: ViewStyle
  borderRadius?: number
}

const base = hairline
const light = kitDisabledFill

/** Placeholder for content that is loading. */
export function ShimmerBox({width, height, margin = styles.margin, borderRadius = 0}: ShimmerBoxProps) {
  const [measured, setMeasured] = useState(0)
  return (
    <View
      aria-hidden
      onLayout={event => setMeasured(event.nativeEvent.layout.width)}
      style={[styles.box, margin, {width, height, borderRadius}]}
    >
      {measured > 0 && (
        <Motion
          key={measured}
          frames={[{x: -measured}, {x: measured}, {x: -measured}]}
          ms={4000}
          loops
          curve="ease-in-out"
          style={[StyleSheet.absoluteFill, linearGradient([base, light, base], undefined, 'right')]}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {overflow: 'hidden', backgroundColor: base},
  margin: {marginVertical: 3},
})
