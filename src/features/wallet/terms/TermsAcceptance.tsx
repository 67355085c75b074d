/*
 * Provides the check box for the wallet's terms and the operation that records their acceptance.
 * Both read the shared home data of the wallet: the box takes the document's URL from them, the
 * operation the version. The operation tells the user about each failure itself, so callers need
 * only its boolean.
 */
import {observer} from 'mobx-react-lite'
import {notMade, tellFailure, tellUnmade} from '@/network/change'
import {OrvelToastController} from '@/design/toast'
import {changeWallet, hasNotArrived, inWallet} from '../changeWallet'
import {wallet} from '../WalletStore'
import {AcceptanceRow} from './AcceptanceRow'
import {openDocument} from './openDocument'

type TermsCheckboxProps = {isAccepted: boolean; onToggle: () => void; linkText: string}

export const TermsCheckbox = observer(function TermsCheckbox({linkText, ...rest}: TermsCheckboxProps) {
  const url = wallet().home?.configuracion.terminosCondiciones.url
  return (
    <AcceptanceRow {...rest} text="He leído y acepto los " link={{text: linkText, onPress: () => openDocument(url)}} />
  )
})

const currentVersion = () => wallet().home?.configuracion.terminosCondiciones.version

/** Accepts the current terms. Returns `false` when they are not accepted yet. */
export async function acceptUpdatedTerms(): Promise<boolean> {
  // The user can't accept terms of an unknown version.
  if (currentVersion() === undefined) await wallet().refresh()
  // Read after the possible refresh, which may have brought both the account and the version. If
  // either is still missing, nothing is sent.
  const {personalAccount} = wallet()
  const version = currentVersion()
  if (!personalAccount || version === undefined) {
    await tellFailure(notMade, {title: 'Error en los datos', message: 'Intenta nuevamente'})
    return false
  }
  const acceptance = {cuentaId: personalAccount.cuentaId, versionAceptadaTerminosCondiciones: version}
  // The last argument tells from the wallet's data whether the acceptance is in effect:
  // `requiereActualizar` is false then.
  const answer = await changeWallet(
    'cuentas_terminoscondiciones_post',
    acceptance,
    inWallet(({usuario}) => !usuario.actualizacionTerminosCondiciones.requiereActualizar),
  )
  if (answer.kind !== 'answer') {
    await tellUnmade(answer, {
      title: hasNotArrived(answer) ? 'Error en la conexión' : 'Error en los datos',
      message: 'Intenta nuevamente',
      button: 'Aceptar',
      whether: 'tu aceptación quedó guardada',
      next: 'Toca “Aceptar” otra vez.',
    })
    return false
  }
  // Without this, the local data would still ask for the acceptance until they are loaded again,
  // and the user would see the same terms once more.
  wallet().noteAcceptedTerms()
  OrvelToastController.show('Aceptaste los términos y condiciones.', 'success', 2)
  return true
}
