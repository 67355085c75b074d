import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import {TextLink} from './TextLink'

type OtherWayProps = {question: string; link: string; onPress: () => unknown}

/** Question and link below each code field, for a user who has received no code. */
export const OtherWay = ({question, link, onPress}: OtherWayProps) => (
  <View style={styles.block}>
    <Text style={bodyTextStyle14(kitGreyText)}>{question}</Text>
    <TextLink text={link} onPress={onPress} />
  </View>
)

const styles = StyleSheet.create({block: {rowGap: 4}})
