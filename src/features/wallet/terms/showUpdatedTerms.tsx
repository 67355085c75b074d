import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogCard} from '@/design/overlays/DialogCard'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {acceptUpdatedTerms, TermsCheckbox} from './TermsAcceptance'

/** Shows new terms that do not block the wallet yet. */
export const showUpdatedTerms = () => ask(close => <UpdatedTermsModal onClose={close} />).answered

function UpdatedTermsModal({onClose}: {onClose: () => void}) {
  const [isAccepted, setIsAccepted] = useState(false)
  const accept = useBusyGuard(async () => {
    if (await acceptUpdatedTerms()) onClose()
  })
  return (
    <DialogCard onClose={onClose}>
      <View style={styles.content}>
        <Picture name="terms_condition_modal.svg" width={72} height={72} />
        <Heading size={20} style={styles.text}>
          Nuevos términos y condiciones Orvel Pay
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
          Hemos actualizado los términos y condiciones para entregarte una mejor experiencia.
        </Text>
        <TermsCheckbox
          isAccepted={isAccepted}
          onToggle={() => setIsAccepted(!isAccepted)}
          linkText="Términos y condiciones"
        />
        <View style={styles.buttons}>
          <OrvelButton label="En otro momento" wide style={OrvelButtonStyle.outlined} onPressed={onClose} />
          <OrvelButton label="Aceptar" wide onPressed={isAccepted ? accept : null} />
        </View>
      </View>
    </DialogCard>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16, padding: 24},
  text: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 8},
})
