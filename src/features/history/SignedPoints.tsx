import {Text} from 'react-native'
import {kitErrorRed, kitNavy, withOpacity} from '@/design/palette'
import {buildTextStyle, type FontWeight} from '@/design/text'
import {withThousandsDots} from '@/values/thousands'

/** `kitGreen` has too little contrast on white. */
const readableGreen = '#0A8F4D'

type SignedPointsProps = {
  points: number | undefined
  /** Points of a mission have the colour of their sign, and expired points are faded. */
  origin?: string
  size?: number
  weight?: FontWeight
  unit?: string
}

export function SignedPoints({points, origin, size = 16, weight = 500, unit = 'Pts'}: SignedPointsProps) {
  if (points === undefined) return <Text style={buildTextStyle({color: kitNavy, size, weight})}>—</Text>
  const signColour = points < 0 ? kitErrorRed : readableGreen
  const colour = origin === 'Mision' ? signColour : withOpacity(kitNavy, origin === 'Vencimiento' ? 0.4 : 1)
  return (
    <Text style={[buildTextStyle({color: colour, size, weight}), {textAlign: 'right'}]}>
      <Text style={{color: signColour}}>{points < 0 ? '-' : '+'}</Text>
      {withThousandsDots(Math.abs(points))}
      <Text style={buildTextStyle({color: colour, size})}>{unit}</Text>
    </Text>
  )
}
