/*
 * Shows a loader and a status text while parcels are being admitted, and has no timer or callback
 * of its own, so the code that opens it must also take it away.
 */
import {StyleSheet, Text} from 'react-native'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitNavyText} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {buildTextStyle} from '../../../design/text'

/** Nobody leaves it: it closes by itself. */
export const AdmittingPage = () => (
  <Screen hasBack={false} onBack={() => {}} contentStyle={styles.page}>
    <OrvelLoader size={96} />
    <Text role="status" style={[buildTextStyle({color: kitNavyText, size: 24, weight: 700}), styles.text]}>
      Estamos admitiendo tus envíos
    </Text>
  </Screen>
)

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  text: {textAlign: 'center'},
})
