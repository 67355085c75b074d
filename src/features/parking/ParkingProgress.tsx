/*
 * Fills the screen with a loader and a message while a parking request runs. It has no timer or
 * button, so its owner has to replace it when the request ends.
 */
import {StyleSheet, Text, View} from 'react-native'
import {ProtectionNote} from '../payments'
import {OrvelLoader} from '../../design/OrvelLoader'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Screen} from '../../design/Screen'
import {bodyTextStyle16, titleTextStyle24} from '../../design/text'

type ParkingProgressProps = {
  title: string
  /**
   * When missing or empty, nothing is drawn. The `!!` keeps an empty string out of the `View`,
   * since React Native expects strings inside `Text`.
   */
  text?: string
}

/** While a request runs nobody can leave. */
export function ParkingProgress({title, text}: ParkingProgressProps) {
  return (
    <Screen hasBack={false} onBack={() => {}} bottom={<ProtectionNote />} contentStyle={styles.content}>
      <OrvelLoader size={80} />
      <View style={styles.texts}>
        <Text role="status" style={[titleTextStyle24(kitNavyText), styles.centred]}>
          {title}
        </Text>
        {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', paddingTop: 120},
  texts: {marginTop: 32, rowGap: 16},
  centred: {textAlign: 'center'},
})
