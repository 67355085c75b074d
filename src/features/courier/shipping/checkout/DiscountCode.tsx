/*
 * Shows the field for a discount code and has the checkout price the parcel with it. The typed
 * text lives in the checkout, not here, so the button's state follows from the checkout too. A tap
 * leads through the payment check to a price query, whose answer decides between a notice, a
 * dialog and silence.
 */
import {observer} from 'mobx-react-lite'
import {Keyboard, StyleSheet, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {OrvelButton} from '@/design/OrvelButton'
import {kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {CheckoutHeading} from '@/features/payments'
import {tagCourierButton} from '../../courierEvents'
import {showCourierNotice} from '../../courierNotice'
import {codeNotChecked, type ShipmentCheckout} from './ShipmentCheckout'

async function validateDiscountCode(checkout: ShipmentCheckout): Promise<void> {
  Keyboard.dismiss()
  tagCourierButton('nimExpEnv_boton_ingresoCodigoDcto')
  // The query sends an empty payment method both for payment by the receiver and for no choice at
  // all, so a choice must exist before the code is priced.
  if (!checkout.hasPaymentChoice) {
    await showConfirm({
      topControl: <Picture name="lib/assets/card_diagonal.png" height={48} />,
      showCloseButton: true,
      title: 'Agrega un medio de pago',
      message: 'Para utilizar el descuento, debes tener una tarjeta registrada o seleccionar Envío por pagar.',
      primaryLabel: 'Entendido',
    })
    return
  }
  const answer = await checkout.applyCode()
  if (answer === 'applied') return showCourierNotice('Descuento aplicado', 'success')
  // The code stays in the field and the earlier quote stays in force, so the user can simply tap
  // again.
  if (answer === 'lost') return showCourierNotice(codeNotChecked)
  // What remains here is `undefined`: a newer price request has replaced this one, and its own
  // caller reports the result.
  if (answer !== 'refused') return
  const choice = await showConfirm({
    title: 'Código no válido',
    message: 'Por favor, intenta con un código distinto.',
    primaryLabel: 'Aceptar',
  })
  // Closing the dialog in another way keeps the earlier quote, including a discount that was
  // already in it.
  if (choice === 'primary') await checkout.priceWithoutCode()
}

export const DiscountCode = observer(function DiscountCode({checkout}: {checkout: ShipmentCheckout}) {
  // Editing an accepted code makes `isCodeAccepted` false, so after "CARD" becomes "CARD2" the
  // button works again.
  const {code, isCodeAccepted, isPricing, setCode} = checkout
  const validate = useBusyGuard(() => validateDiscountCode(checkout))
  return (
    <View>
      <CheckoutHeading title="¿Tienes un código de descuento?" />
      <View style={styles.card}>
        <View style={styles.field}>
          <TextField
            value={code}
            onChange={setCode}
            hint="Ingresar código"
            allowed={/[a-zA-Z0-9À-ú\s]/}
            capitalize="characters"
            autoComplete="off"
            submitKey="done"
          />
        </View>
        <OrvelButton
          label="Validar"
          size="normal"
          onPressed={code && !isCodeAccepted && !isPricing ? validate : undefined}
        />
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 12,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  field: {flex: 1},
})
