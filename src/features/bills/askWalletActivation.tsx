import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {bodyTextStyle16, titleTextStyle16} from '@/design/text'

type Choice = 'activate' | 'skip'

/** Offers to open a wallet. `content` explains what the user needs it for. */
export function askWalletActivation(content: ReactNode = <ForBills />): Promise<Choice | undefined> {
  return ask<Choice>(answer => (
    <DialogCard onClose={answer}>
      <View style={styles.content}>
        <Picture name="orvel-pay.svg" width={48} height={48} />
        <DialogTitle text="Activa Orvel Pay" />
        {content}
        <View style={styles.buttons}>
          <OrvelButton
            label="Omitir por ahora"
            style={OrvelButtonStyle.outlined}
            wide
            onPressed={() => answer('skip')}
          />
          <OrvelButton label="Activar ahora" wide onPressed={() => answer('activate')} />
        </View>
      </View>
    </DialogCard>
  )).answered
}

function ForBills() {
  return (
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
      <Text style={titleTextStyle16(kitNavyText)}>Para realizar el pago de tus cuentas</Text>, necesitas activar tu
      cuenta Orvel Pay.
    </Text>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 12, padding: 24},
  text: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 16},
})
