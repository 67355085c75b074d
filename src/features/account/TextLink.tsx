import {StyleSheet, Text} from 'react-native'
import {kitBlue} from '../../design/palette'
import {Tap} from '../../design/Tap'
import {buildTextStyle} from '../../design/text'

export function TextLink({text, onPress}: {text: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} reach={8} style={styles.link}>
      <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>{text}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({link: {alignSelf: 'flex-start', paddingVertical: 4}})
