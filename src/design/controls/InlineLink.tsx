import {Text} from 'react-native'
import {launchURL} from '../../platform/launchURL'
import {kitBlue} from '../palette'
import {buildTextStyle} from '../text'

/** The part of a sentence that opens a page outside the app. */
export function InlineLink({text, link}: {text: string; link: string}) {
  return (
    <Text role="link" onPress={() => launchURL(link)} style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>
      {text}
    </Text>
  )
}
