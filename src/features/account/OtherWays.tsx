import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '../../design/palette'
import {bodyTextStyle14} from '../../design/text'
import {TextLink} from './TextLink'

type OtherWaysProps = {
  question: string
  /** What each link says, and does. */
  links: [text: string, onPress: () => unknown][]
}

/** Under every code that has been sent: what to do when it does not come. */
export const OtherWays = ({question, links}: OtherWaysProps) => (
  <View style={styles.block}>
    <Text style={bodyTextStyle14(kitGreyText)}>{question}</Text>
    {links.map(([text, onPress]) => (
      <TextLink key={text} text={text} onPress={onPress} />
    ))}
  </View>
)

const styles = StyleSheet.create({block: {rowGap: 4}})
