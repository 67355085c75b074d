/*
 * Offers two ways on from the explanation of the registration code: a call to support or the
 * scanner. Each choice is logged before it is carried out. Neither of them calls `onClose`, so the
 * sheet is still there when a call or a scan ends without a result. The sheet passes no value
 * back, and the scanner's flow handles the registration and its errors itself.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {AmplitudService} from '@/platform/analytics'
import {openRegistrationScanner} from './registerHome'

const logChoice = (nombre_cta: string) => AmplitudService.logEvent('seleccionHalfmodalOnboardingHelvo', {nombre_cta})

/** Explains where to find the registration code. Stays open below the scanner. */
export const openRegistrationSheet = () => ask(close => <RegistrationSheet onClose={close} />, 'sheet')

function RegistrationSheet({onClose}: {onClose: () => void}) {
  // Used by the close control on the picture alone. `Sheet` receives `onClose` directly, so a
  // closing that it starts itself is not logged as this event.
  const close = () => {
    AmplitudService.logEvent('cierreHalfmodalOnboardingHelvo')
    onClose()
  }
  // Serves both the phone number in the text and the button, which analytics therefore cannot tell
  // apart: both are logged as "Llamar ahora".
  const call = () => {
    logChoice('Llamar ahora')
    return callSupport()
  }
  // Returns the promise of the whole scanner flow, which settles only after the registration and
  // its error pages.
  const scan = () => {
    logChoice('Continuar')
    return openRegistrationScanner()
  }
  return (
    <Sheet onClose={onClose} label="Código de registro">
      <Picture name="lib/assets/svg/helvo_register.svg" width="100%" />
      <CloseControl onPress={close} on="picture" place={{top: 16, right: 16}} />
      <View style={styles.content}>
        <Heading size={20} style={styles.text}>
          Código de registro
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
          Para registrar tu hogar, necesitas un código de barra del dispositivo. Si no lo encuentras contáctanos al{' '}
          <InlineLink text={AppConfig.supportPhone.shown} onPress={call} />
        </Text>
        <OrvelButton label="Llamar ahora" wide style={OrvelButtonStyle.outlined} onPressed={call} />
        <OrvelButton label="Continuar" wide onPressed={scan} />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  content: {padding: 24, rowGap: 16},
  text: {textAlign: 'center'},
})
