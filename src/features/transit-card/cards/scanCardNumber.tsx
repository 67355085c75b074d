import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {getDeviceId} from '@/platform/device'
import {scanCode} from '@/features/scanner'
import {tagZez} from '../zezEvents'

/** Scans the number from the barcode on a card's back. */
export async function scanCardNumber(): Promise<string | undefined> {
  tagZez('Scanner')
  const code = await scanCode({
    validator: () => true,
    instructionText: 'Apunta al código de barra de tu tarjeta zez! para agregarla',
    manualHintText: 'Si tienes problemas, ingresa el número manualmente.',
    header: <Picture name="scan_barcode_icon.png" width={100} height={100} />,
    manualEntryIcon: <Picture name="scan_barcode_gray_icon.png" width={100} height={100} />,
    manualEntryView: <CardNumberHelp />,
    maxCodeLength: 10,
    manualEntryEvent: {firebase: {name: 'Zez_Scanner_Manual', parameters: {id_equipo: getDeviceId()}}},
  })
  return code && cardNumberOf(code)
}

/** Removes the type of barcode that some readers put in front of the number. */
const cardNumberOf = (code: string) => (code.includes(']C1') ? code.slice(3) : code)

const CardNumberHelp = () => (
  <View style={styles.help}>
    <Text style={[mediumTextStyle(kitNavyText), styles.text]}>¿Dónde encuentro el número de mi tarjeta zez? </Text>
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>En el dorso, sector blanco</Text>
  </View>
)

const styles = StyleSheet.create({help: {rowGap: 4}, text: {textAlign: 'center'}})
