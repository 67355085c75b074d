import {Text} from 'react-native'
import {kitNavyText} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'

export function HomeHeading({text}: {text: string}) {
  return (
    <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 14, weight: 500})}>
      {text}
    </Text>
  )
}
