import {Text} from 'react-native'
import {kitBlue} from '../palette'
import {mediumTextStyle} from '../text'

/** The part of a sentence that opens a page outside the app: the browser's own link, which keys can reach. */
export function InlineLink({text, link}: {text: string; link: string}) {
  const anchor: object = {href: link, hrefAttrs: {target: 'blank', rel: 'noopener'}}
  return (
    <Text {...anchor} style={mediumTextStyle(kitBlue)}>
      {text}
    </Text>
  )
}
