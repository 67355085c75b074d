import type {ReactNode} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'

export type TooltipArrowPosition =
  'TOP' | 'RIGHT' | 'BOTTOM' | 'LEFT' | 'BOTTOM_RIGHT' | 'BOTTOM_LEFT' | 'TOP_RIGHT' | 'TOP_LEFT'

type OrvelTooltipProps = {
  content: ReactNode
  arrowPosition: TooltipArrowPosition
  color: string
  radius: number
  width: number
  arrowSize: number
  /** Moves the arrow if it is at a corner. */
  cornerOffset?: {x: number; y: number}
}

/** A speech bubble with an arrow. */
export function OrvelTooltip(props: OrvelTooltipProps) {
  const {content, color, radius, width, arrowSize} = props
  return (
    <View style={{width}}>
      <View style={[styles.arrow, {width: arrowSize, height: arrowSize, backgroundColor: color}, arrowPlace(props)]} />
      <View style={[styles.bubble, {backgroundColor: color, borderRadius: radius}]}>{content}</View>
    </View>
  )
}

/** Returns the position of the arrow, half of which protrudes from the edge. */
function arrowPlace({arrowPosition, arrowSize, cornerOffset}: OrvelTooltipProps): ViewStyle {
  const half = arrowSize / 2
  const vertical = arrowPosition.startsWith('TOP') ? 'top' : arrowPosition.startsWith('BOTTOM') ? 'bottom' : undefined
  const horizontal = arrowPosition.endsWith('LEFT') ? 'left' : arrowPosition.endsWith('RIGHT') ? 'right' : undefined
  const isCorner = !!vertical && !!horizontal
  const {x, y} = (isCorner && cornerOffset) || {x: 0, y: 0}
  return {
    // At a corner the arrow stays inside the width of the bubble.
    ...(horizontal ? {[horizontal]: isCorner ? half : -half} : {left: '50%', marginLeft: -half}),
    ...(vertical ? {[vertical]: -half} : {top: '50%', marginTop: -half}),
    transform: [{translateX: x}, {translateY: y}, {rotate: '45deg'}],
  }
}

const styles = StyleSheet.create({
  // In a row with higher elements the bubble grows together with its arrow.
  bubble: {flexGrow: 1, padding: 8, boxShadow: '0 1px 3px #00000033'},
  arrow: {position: 'absolute', borderRadius: 1.5},
})
