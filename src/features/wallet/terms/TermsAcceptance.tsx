import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '../../../design/controls/CheckBox'
import {InlineLink} from '../../../design/controls/InlineLink'
import {showMessage} from '../../../design/dialogs'
import {kitGreyText} from '../../../design/palette'
import {bodyTextStyle14} from '../../../design/text'
import {OrvelToastController} from '../../../design/toast'
import {askWallet} from '../walletApi'
import {wallet} from '../WalletStore'

type TermsCheckboxProps = {isAccepted: boolean; onToggle: () => void; linkText: string}

export const TermsCheckbox = observer(function TermsCheckbox({isAccepted, onToggle, linkText}: TermsCheckboxProps) {
  const link = wallet().home?.configuracion.terminosCondiciones.url ?? ''
  return (
    <View style={styles.row}>
      <CheckBox label={`He leído y acepto los ${linkText}`} checked={isAccepted} onToggle={onToggle} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        {'He leído y acepto los '}
        <InlineLink text={linkText} link={link} />
      </Text>
    </View>
  )
})

/** Accepts the terms that hold now; false when the person still has to. */
export async function acceptUpdatedTerms(): Promise<boolean> {
  const {home, personalAccount, refresh} = wallet()
  if (!home || !personalAccount) return false
  const {version} = home.configuracion.terminosCondiciones
  const acceptance = {cuentaId: personalAccount.cuentaId, versionAceptadaTerminosCondiciones: version}
  const {code} = await askWallet('cuentas_terminoscondiciones_post', acceptance, {showErrorDialog: false})
  if (code === 'no-pin') return false
  if (code !== '200') {
    const title = code === '500' ? 'Error en los datos' : 'Error en la conexión'
    await showMessage({title, message: 'Intenta nuevamente', primaryLabel: 'Aceptar'})
    return false
  }
  await refresh({showLoading: true})
  OrvelToastController.show('Aceptaste los términos y condiciones.', 'success', 2)
  return true
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
