import {StyleSheet, Text} from 'react-native'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, buildTextStyle} from '@/design/text'
import {ProtectionNote} from './ProtectionNote'

type PaymentWaitingProps = {
  title?: string
  text?: string
  /** Without it the user can't leave the page. */ onBack?: () => unknown
  /** Shows the note about data protection. */ isProtected?: boolean
}

/** Shown while a payment is being processed. */
export const PaymentWaiting = ({title, text, onBack, isProtected = false}: PaymentWaitingProps) => (
  <Screen
    hasBack={!!onBack}
    onBack={onBack ?? (() => {})}
    bottom={isProtected && <ProtectionNote />}
    contentStyle={styles.page}
  >
    <OrvelLoader size={56} />
    <Text role="status" style={[buildTextStyle({color: kitNavyText, size: 20, weight: 500}), styles.centred]}>
      {title}
    </Text>
    {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
  </Screen>
)

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  centred: {textAlign: 'center'},
})
