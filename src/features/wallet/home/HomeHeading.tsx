import {Text} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {mediumTextStyle} from '@/design/text'

export function HomeHeading({text}: {text: string}) {
  return (
    <Text role="heading" style={mediumTextStyle(kitNavyText)}>
      {text}
    </Text>
  )
}
