import {StyleSheet, Text} from 'react-native'
import {kitBlue, kitGreyText} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'
import {launchURL} from '../../../platform/launchURL'
import type {TermsPart} from './termsParts'

/** What the person accepts, with links to the documents. */
export function TermsText({parts}: {parts: TermsPart[]}) {
  return (
    <Text style={[buildTextStyle({color: kitGreyText, size: 14}), styles.text]}>
      {parts.map(({text, link}) =>
        link ? (
          <Text
            key={text}
            role="link"
            onPress={() => launchURL(link)}
            style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}
          >
            {text}
          </Text>
        ) : (
          text
        ),
      )}
    </Text>
  )
}

const styles = StyleSheet.create({text: {flex: 1}})
