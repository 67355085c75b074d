/*
 * Wraps SVG markup in a root element with the given box and fit, and renders it with
 * react-native-svg. The picture fills its view, so the style decides its size.
 */
import {rendered} from '@/values/records'
import {View} from 'react-native'
import {SvgXml} from 'react-native-svg'
import type {VectorProps} from './vectorProps'

export function Vector({box, svg, fit, label, style}: VectorProps) {
  return (
    <View
      accessible={!!label}
      accessibilityRole={label ? 'image' : undefined}
      accessibilityLabel={rendered(label)}
      style={[{flexShrink: 0}, style]}
    >
      <SvgXml
        xml={`<svg viewBox="0 0 ${box[0]} ${box[1]}" preserveAspectRatio="${fit}">${svg}</svg>`}
        width="100%"
        height="100%"
      />
    </View>
  )
}
