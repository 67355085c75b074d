/*
 * Draws a dashed border around its children as an SVG path. The first render has no border:
 * onLayout stores the measured size, and the next render lays a picture of that size over the
 * content. The path follows the same radii that clip the children, and touches pass through it.
 */
import {useState, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Vector} from '../pictures/Vector'

type DashedOutlineBoxProps = {
  colour: string
  dashLength: number
  gapLength: number
  strokeWidth: number
  /** Top left, top right, bottom right, bottom left. */
  radii?: [number, number, number, number]
  children?: ReactNode
}

export function DashedOutlineBox({radii = [0, 0, 0, 0], children, ...line}: DashedOutlineBoxProps) {
  const [size, setSize] = useState({width: 0, height: 0})
  const [topLeft, topRight, bottomRight, bottomLeft] = radii
  const corners = {
    borderTopLeftRadius: topLeft,
    borderTopRightRadius: topRight,
    borderBottomRightRadius: bottomRight,
    borderBottomLeftRadius: bottomLeft,
  }
  // A box without content is a separator, whose height is that of its line.
  const width = size.width || line.strokeWidth
  const height = size.height || line.strokeWidth
  return (
    <View onLayout={event => setSize(event.nativeEvent.layout)}>
      <View style={[corners, styles.clip]}>{children}</View>
      {size.width + size.height > 0 && (
        <View style={[styles.outline, {width, height}]}>
          <Vector
            box={[width, height]}
            fit="none"
            style={{width, height}}
            svg={`<path d="${outline(width, height, line.strokeWidth, radii)}" fill="none" stroke="${line.colour}" stroke-width="${line.strokeWidth}" stroke-dasharray="${line.dashLength} ${line.gapLength}"/>`}
          />
        </View>
      )}
    </View>
  )
}

/** Returns the path of the border, half a stroke inside the edge. */
function outline(width: number, height: number, stroke: number, radii: [number, number, number, number]) {
  // A box no higher than its line has no room for four sides, so one straight line runs through
  // the middle. Width 100, height 2 and stroke 2 give M0 1H100.
  if (height <= stroke) return `M0 ${height / 2}H${width}`
  if (width <= stroke) return `M${width / 2} 0V${height}`
  const near = stroke / 2
  const right = width - near
  const bottom = height - near
  // The path runs half a stroke inside the edge, so each radius shrinks by that much, after a
  // limit of half the shorter side. With stroke 2, radius 12 becomes 11, and radius 40 in a box
  // 100 by 50 becomes 24.
  const [a, b, c, d] = radii.map(radius => Math.max(0, Math.min(radius, width / 2, height / 2) - near)) as typeof radii
  return (
    `M${near + a} ${near}H${right - b}a${b} ${b} 0 0 1 ${b} ${b}V${bottom - c}a${c} ${c} 0 0 1 ${-c} ${c}` +
    `H${near + d}a${d} ${d} 0 0 1 ${-d} ${-d}V${near + a}a${a} ${a} 0 0 1 ${a} ${-a}Z`
  )
}

const styles = StyleSheet.create({
  clip: {overflow: 'hidden'},
  outline: {position: 'absolute', top: 0, left: 0, pointerEvents: 'none'},
})
