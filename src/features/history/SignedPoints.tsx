import {Text} from 'react-native'
import {kitErrorRed, kitNavy, withOpacity} from '@/design/palette'
import {buildTextStyle, type FontWeight} from '@/design/text'
import {withThousandsDots} from '@/values/thousands'

/** Has enough contrast on white, unlike `kitGreen`. */
const readableGreen = '#0A8F4D'

type SignedPointsProps = {
  points: number | undefined
  /**
   * Source of the points. Those of a mission ("Mision") are green or red, and expired ones ("Vencimiento") are faded.
   */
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
