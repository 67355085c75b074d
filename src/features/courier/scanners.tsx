import {StyleSheet, Text, View} from 'react-native'
import {kitWhite} from '@/design/palette'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import type {ScannerOptions} from '@/features/scanner'

/** The number on a bag or a label. */
const isOrderCode = (code: string) => /^\d{9,28}$/.test(code)
/** The code on a mailbox or totem. */
const isCentreCode = (code: string) => /^B[A-Z0-9]{6}$/.test(code.toUpperCase())

/** Title for a failure without a reason from the back end. */
export const problem = 'Tuvimos un problema'

const Hint = ({text}: {text: string}) => (
  <View style={styles.hint}>
    <Text style={bodyTextStyle16(kitWhite)}>{text}</Text>
    <Text style={bodyTextStyle14(kitWhite)}>Si tienes problemas, ingresa el código manualmente.</Text>
  </View>
)

const scanHint = <Hint text="Para iniciar apunta al código y escanéalo" />

export const orderScanner: ScannerOptions = {
  validator: isOrderCode,
  invalidCodeTitle: 'Código no identificado',
  invalidCodeMessage:
    'Has escaneado un código incorrecto. Por favor, elige una bolsa y escanea el código impreso en ella.',
  manualEntryText: 'El código esta impreso en la bolsa Nimbo Express',
  maxCodeLength: 10,
  customText: <Hint text="Para iniciar apunta al código de la bolsa" />,
}

/** For the label of a paid parcel, which may be on any box. */
export const labelScanner: ScannerOptions = {...orderScanner, customText: scanHint}

export const centreScanner: ScannerOptions = {
  validator: isCentreCode,
  invalidCodeTitle: 'Código no identificado',
  invalidCodeMessage:
    'Has escaneado un código incorrecto. Por favor, escanea el código del centro de envíos para continuar.',
  manualEntryText: 'Encuentra el número al costado del código de barra',
  maxCodeLength: 9,
  customText: scanHint,
}

const styles = StyleSheet.create({hint: {rowGap: 8}})
