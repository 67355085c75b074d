import {Text} from 'react-native'
import {launchURL} from '../../platform/launchURL'
import {kitBlue} from '../palette'
import {mediumTextStyle} from '../text'

/** The part of a sentence that opens a page outside the app. */
export function InlineLink({text, link}: {text: string; link: string}) {
  return (
    <Text role="link" onPress={() => launchURL(link)} style={mediumTextStyle(kitBlue)}>
      {text}
    </Text>
  )
}
