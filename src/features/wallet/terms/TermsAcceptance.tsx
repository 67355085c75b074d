import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {notMade, tellFailure, tellUnmade} from '@/network/change'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import {OrvelToastController} from '@/design/toast'
import {changeWallet, inWallet} from '../changeWallet'
import {wallet} from '../WalletStore'
import {openDocument} from './openDocument'

type TermsCheckboxProps = {isAccepted: boolean; onToggle: () => void; linkText: string}

export const TermsCheckbox = observer(function TermsCheckbox({isAccepted, onToggle, linkText}: TermsCheckboxProps) {
  const url = wallet().home?.configuracion.terminosCondiciones.url
  return (
    <View style={styles.row}>
      <CheckBox label={`He leído y acepto los ${linkText}`} checked={isAccepted} onToggle={onToggle} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        {'He leído y acepto los '}
        <InlineLink text={linkText} onPress={() => openDocument(url)} />
      </Text>
    </View>
  )
})

const currentVersion = () => wallet().home?.configuracion.terminosCondiciones.version

/** Accepts the current terms. Returns `false` when they are not accepted yet. */
export async function acceptUpdatedTerms(): Promise<boolean> {
  // The user can't accept terms of an unknown version.
  if (currentVersion() === undefined) await wallet().refresh()
  const {personalAccount} = wallet()
  const version = currentVersion()
  if (!personalAccount || version === undefined) {
    await tellFailure(notMade, {title: 'Error en los datos', message: 'Intenta nuevamente'})
    return false
  }
  const acceptance = {cuentaId: personalAccount.cuentaId, versionAceptadaTerminosCondiciones: version}
  const answer = await changeWallet(
    'cuentas_terminoscondiciones_post',
    acceptance,
    inWallet(({usuario}) => !usuario.actualizacionTerminosCondiciones.requiereActualizar),
  )
  if (answer.kind !== 'answer') {
    await tellUnmade(answer, {
      // Without a code, the request was lost on its way.
      title:
        answer.kind === 'refused' && ['', '400'].includes(answer.code) ? 'Error en la conexión' : 'Error en los datos',
      message: 'Intenta nuevamente',
      button: 'Aceptar',
      whether: 'tu aceptación quedó guardada',
      next: 'Toca “Aceptar” otra vez.',
    })
    return false
  }
  wallet().noteAcceptedTerms()
  OrvelToastController.show('Aceptaste los términos y condiciones.', 'success', 2)
  return true
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
