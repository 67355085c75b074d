import {StyleSheet, View, type ViewStyle} from 'react-native'
import {Motion} from '../motion/Motion'
import {hairline, kitBlue} from '../palette'

type ProgressMarkProps = {
  width?: number
  lineHeight?: number
  backgroundColour?: string
  progressColour?: string
  /** Share of the line that is filled at the end. */
  percent?: number
  animationMs?: number
  padding?: ViewStyle
}

/** A line that fills once, for example in a page indicator. */
export function ProgressMark({
  width = 40,
  lineHeight = 4,
  backgroundColour = hairline,
  progressColour = kitBlue,
  percent = 1,
  animationMs = 5000,
  padding,
}: ProgressMarkProps) {
  const shape = {width, height: lineHeight, borderRadius: lineHeight / 2}
  return (
    <View style={padding}>
      <View style={[shape, styles.line, {backgroundColor: backgroundColour}]}>
        <Motion frames={[{x: -width}, {x: (percent - 1) * width}]} ms={animationMs} curve="linear">
          <View style={[shape, {backgroundColor: progressColour}]} />
        </Motion>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({line: {overflow: 'hidden'}})
