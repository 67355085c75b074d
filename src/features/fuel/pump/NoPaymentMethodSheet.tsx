import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, titleTextStyle16} from '@/design/text'
import {addMethodOnTheWay} from '@/features/payments'

/** Asks a user without a payment method to add one. Returns `true` when they have. */
export async function askToAddCard(): Promise<boolean> {
  const wantsTo = await ask<boolean>(answer => <NoPaymentMethodSheet onClose={answer} />, 'sheet').answered
  return !!wantsTo && addMethodOnTheWay()
}

const NoPaymentMethodSheet = ({onClose}: {onClose: (wantsTo?: boolean) => void}) => (
  <Sheet onClose={onClose} style={styles.sheet}>
    <SheetHeader title="Métodos de pago con la aplicación" icon="lib/assets/arrow_down.png" />
    <View style={styles.row}>
      <Picture name="lib/assets/no_payment_method_available.png" width={80} height={80} />
      <View style={styles.texts}>
        <Text style={titleTextStyle16(kitNavyText)}>¡Te falta solo un paso!</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>
          Para realizar una compra con la app debes vincular una tarjeta desde el menú.
        </Text>
      </View>
    </View>
    <OrvelButton label="Entendido" wide onPressed={() => onClose(true)} />
  </Sheet>
)

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 24},
  row: {flexDirection: 'row', columnGap: 16},
  texts: {flex: 1, rowGap: 4},
})
