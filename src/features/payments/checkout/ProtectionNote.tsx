import {StyleSheet, Text} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {captionTextStyle12} from '@/design/text'

/** Note at the bottom of pages that the user can't leave during a payment. */
export const ProtectionNote = () => (
  <Text style={[captionTextStyle12(kitGreyText), styles.note]}>
    Tus datos están protegidos 🔒{'\n'}Utilizamos un sistema encriptado pensado en tu seguridad.
  </Text>
)

const styles = StyleSheet.create({note: {textAlign: 'center'}})
