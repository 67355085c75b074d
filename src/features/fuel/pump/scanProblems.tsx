import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogPrimaryAction} from '@/design/overlays/DialogActionButton'
import {showAlert} from '@/design/dialogs'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'

/** Shows why a scanned sale can't be paid now. Without a reason it blames the connection. */
export const showProblem = (reason = '') =>
  showAlert({
    kind: 'error',
    title: 'Ups! Tuvimos un problema',
    message: reason || 'Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.',
    primaryLabel: 'Aceptar',
  })

/** Shows that a QR code can't be read as a sale. */
export function showQrReadError(reason = ''): Promise<void> {
  return ask(answer => <QrReadErrorSheet reason={reason} onClose={answer} />, 'sheet').answered
}

function QrReadErrorSheet({reason, onClose}: {reason: string; onClose: () => void}) {
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <Picture name="lib/assets/attenuator_trx_rejected.png" width={100} height={100} />
      <Heading size={20}>Error de lectura</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        {reason || 'Código QR no válido, verifica e intenta de nuevo'}
      </Text>
      <View style={styles.button}>
        <DialogPrimaryAction label="Entendido" />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 8, paddingHorizontal: 24, paddingVertical: 32},
  text: {textAlign: 'center'},
  button: {alignSelf: 'stretch', marginTop: 24},
})
