import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CheckBox} from '@/design/controls/CheckBox'
import {openRoute, type Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {wireMethodOf} from '@/session/paymentMethods/paymentMethods'
import {pesos} from '@/values/thousands'
import {askWalletEnvelope} from '../topUp/walletEnvelope'
import {tagZez} from '../zezEvents'
import {applyAutoTopUpChange} from './applyAutoTopUpChange'

/** Explains the nightly top-up, and starts it once the user confirms. */
export function confirmAutoTopUp({pesos: amount, card, method}: Routes['/zez/pago']): void {
  const begin = async () => {
    tagZez('Confirmar_Inscripcion')
    const envelope = await askWalletEnvelope(method, amount, 'ALT')
    // The sheet stays open for a user who goes back at the PIN.
    if (envelope && (await applyAutoTopUpChange(card, amount, {...wireMethodOf(method), ...envelope}))) sheet.close()
  }
  const sheet = ask(close => <ConfirmSheet amount={amount} onClose={close} onConfirm={begin} />, 'sheet')
}

type ConfirmSheetProps = {amount: number; onClose: () => void; onConfirm: () => Promise<void>}

function ConfirmSheet({amount, onClose, onConfirm}: ConfirmSheetProps) {
  const confirm = useBusyGuard(onConfirm)
  const [isAccepted, setIsAccepted] = useState(true)
  const toggle = () => {
    tagZez('Registro_Tarjeta_Checkbox', {checkbox: String(!isAccepted)})
    setIsAccepted(!isAccepted)
  }
  const openTerms = () => {
    tagZez('TyC_ALT')
    openRoute('/zez/textos', {terms: 'tyc_alt'})
  }
  const bold = titleTextStyle16(kitNavyText)
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <SheetHeader />
      <View style={styles.picture}>
        <Picture name="lib/assets/time_quarter.png" width={80} height={80} />
      </View>
      <Heading size={20} style={styles.centred}>
        Confirma tu recarga automática
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {'¡Comienza el día con tu tarjeta cargada!\n'}
        Entre las 00:00 y 03:00 am cargaremos la diferencia entre el saldo de tu zez! y los{' '}
        <Text style={bold}>{`${pesos(amount)} `}</Text>
        que seleccionaste. Si tu saldo es igual o superior a este monto, no cargaremos nada 😎
        <Text style={bold}>{'\nEsta carga, se hará efectiva a partir de mañana entre las 00:00 y 03:00 am.'}</Text>
      </Text>
      <View style={styles.terms}>
        <CheckBox
          checked={isAccepted}
          onToggle={toggle}
          label="Declaro que he leído y acepto los términos y condiciones"
        />
        <Tap onPress={openTerms} reach={0} style={styles.sentence}>
          <Text style={bodyTextStyle14(kitGreyText)}>
            Declaro que he leído y acepto los <Text style={{color: kitBlue}}>términos y condiciones</Text>
          </Text>
        </Tap>
      </View>
      <OrvelButton label="Continuar" wide onPressed={isAccepted ? confirm : undefined} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {rowGap: 16, padding: 24},
  picture: {alignItems: 'center'},
  centred: {textAlign: 'center'},
  terms: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  sentence: {flex: 1},
})
