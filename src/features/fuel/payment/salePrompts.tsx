import {StyleSheet, Text, View} from 'react-native'
import {DialogCard} from '../../../design/overlays/DialogCard'
import {DialogPrimaryAction, DialogTextAction} from '../../../design/overlays/DialogActionButton'
import {showMessage} from '../../../design/dialogs'
import {DialogTitle} from '../../../design/overlays/dialogParts'
import {brokenImage, NetworkImage} from '../../../design/NetworkImage'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {bodyTextStyle16, titleTextStyle20} from '../../../design/text'

/** What was scanned cannot be paid just now; without a reason it is the line. */
export const showProblem = (reason = '') =>
  showMessage({
    title: 'Ups! Tuvimos un problema',
    message: reason || 'Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.',
    primaryLabel: 'Aceptar',
  })

/** The pump's QR code could not be turned into a sale. */
export function showQrReadError(): Promise<void> {
  return ask(answer => <QrReadErrorSheet onClose={answer} />, 'sheet').answered
}

function QrReadErrorSheet({onClose}: {onClose: () => void}) {
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <Picture name="lib/assets/attenuator_trx_rejected.png" width={100} height={100} />
      <Text role="heading" style={titleTextStyle20(kitNavyText)}>
        Error de lectura
      </Text>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>Código QR no válido, verifica e intenta de nuevo</Text>
      <View style={styles.button}>
        <DialogPrimaryAction label="Entendido" />
      </View>
    </Sheet>
  )
}

type RedeemLaterOptions = {imageUrl: string; title: string; primaryLabel: string}

/** A coupon came with the purchase: "primary" to use it now, "later" to keep it. */
export function askRedeemLater(options: RedeemLaterOptions): Promise<'primary' | 'later' | undefined> {
  return ask<'primary' | 'later'>(answer => (
    <DialogCard onClose={answer}>
      <RedeemLaterDialog {...options} />
    </DialogCard>
  )).answered
}

function RedeemLaterDialog({imageUrl, title, primaryLabel}: RedeemLaterOptions) {
  return (
    <View style={styles.dialog}>
      {!!imageUrl && (
        <NetworkImage
          url={imageUrl}
          placeholder="poc_tindra_eds_coupon_placeholder.svg"
          failure={brokenImage}
          style={styles.image}
        />
      )}
      <DialogTitle text={title} />
      <DialogTextAction label="Canjear más tarde" answer="later" />
      <DialogPrimaryAction label={primaryLabel} answer="primary" />
    </View>
  )
}

const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 8, paddingHorizontal: 24, paddingVertical: 32},
  text: {textAlign: 'center'},
  button: {alignSelf: 'stretch', marginTop: 24},
  dialog: {padding: 24, rowGap: 12},
  image: {width: '100%', aspectRatio: 686 / 272, borderRadius: 12},
})
