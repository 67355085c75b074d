import {StyleSheet, Text} from 'react-native'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, buildTextStyle} from '@/design/text'
import {ProtectionNote} from './ProtectionNote'

type PaymentWaitingProps = {
  title?: string
  /** Smaller for a title with long lines. */
  titleSize?: 20 | 24
  text?: string
  /** Without it the user can't leave the page. */ onBack?: () => unknown
  /** Shows the note about data protection. */ isProtected?: boolean
}

/** Shown while a payment is being processed. */
export const PaymentWaiting = ({title, titleSize = 24, text, onBack, isProtected = false}: PaymentWaitingProps) => (
  <Screen
    hasBack={!!onBack}
    onBack={onBack ?? (() => {})}
    bottom={isProtected && <ProtectionNote />}
    contentStyle={styles.page}
  >
    <OrvelLoader size={64} />
    <Text role="status" style={[buildTextStyle({color: kitNavyText, size: titleSize, weight: 700}), styles.centred]}>
      {title}
    </Text>
    {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
  </Screen>
)

/** `PaymentWaiting` with the usual texts. The caller may pass the latest message of the back end as `text`. */
export const PaymentProcessing = ({
  text = 'Estamos procesando tu transacción bajo un sistema de pago seguro.',
}: Pick<PaymentWaitingProps, 'text'>) => (
  <PaymentWaiting title={'Esto estará listo en un abrir \ny cerrar de ojos'} titleSize={20} text={text} />
)

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  centred: {textAlign: 'center'},
})
