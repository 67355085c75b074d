import {StyleSheet, View, type ViewStyle} from 'react-native'
import {hairline, kitBlue} from '../palette'

type Size = {width: number; height: number}

/** Without any options, the indicator looks as on home: a long dash among short ones. */
export type PageIndicatorConfig = {
  /** Space around the dots. */
  padding?: number | Pick<ViewStyle, 'paddingLeft' | 'paddingRight' | 'paddingTop' | 'paddingBottom'>
  activeColour?: string
  inactiveColour?: string
  activeSize?: Size
  inactiveSize?: Size
  spacing?: number
  /** Position of an indicator that floats over the pages. */
  alignment?: Pick<ViewStyle, 'justifyContent' | 'alignItems'>
}

export function PageIndicator({
  index,
  itemCount,
  config,
}: {
  index: number
  itemCount: number
  config: PageIndicatorConfig
}) {
  const {activeColour = kitBlue, inactiveColour = hairline, padding, spacing = 8} = config
  const {activeSize = {width: 32, height: 4}, inactiveSize = {width: 8, height: 4}} = config
  return (
    <View
      role="img"
      aria-hidden
      style={[styles.row, {columnGap: spacing}, typeof padding === 'number' ? {padding} : padding]}
    >
      {Array.from({length: itemCount}, (_, mark) => {
        const size = mark === index ? activeSize : inactiveSize
        const backgroundColor = mark === index ? activeColour : inactiveColour
        return <View key={mark} style={[size, {backgroundColor, borderRadius: size.height / 2}]} />
      })}
    </View>
  )
}

const styles = StyleSheet.create({row: {flexDirection: 'row', alignItems: 'center'}})
