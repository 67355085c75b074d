import {firebaseGenericTag} from '../../../platform/analytics'
import {showConfirm} from '../../../design/dialogs'
import {Picture} from '../../../design/Picture'
import {callSupport} from '../../../network/support'
import {returnToWalletHome} from '../WalletStore'

/** "F" for the physical card; all others count as digital. */
const funnelOf = (cardKind: string) => (cardKind === 'F' ? 'oPayTarFis' : 'oPayTarDig')

type Trouble = {reason: string; name: string}

const report = (event: 'ver' | 'clic', cardKind: string, {reason, name}: Trouble) =>
  firebaseGenericTag(`modal_error_${event}`, {
    error_razon: reason,
    funnel_nombre: funnelOf(cardKind),
    componenteUi_nombre: `${funnelOf(cardKind)}_modalError_${name}`,
  })

const delay: Trouble = {reason: 'conexion_timeout', name: 'timeoutBloqueo'}
const failure: Trouble = {reason: 'servicioTercero_fallaConexion', name: 'servicioTerceroFallaConexion'}

/** A card takes long to be blocked; true when the person goes on waiting. */
export async function showCardBlockingDelay(cardKind: string): Promise<boolean> {
  report('ver', cardKind, delay)
  const choice = await showConfirm({
    topControl: <Picture name="lib/assets/time_quarter.png" width={72} height={72} />,
    title: 'Tardaremos más de lo esperado',
    message: 'Te recomendamos salir y te avisaremos  cuando el bloqueo de tu tarjeta esté listo 👌🏻',
    primaryLabel: 'Salir',
    secondaryLabel: 'Seguir esperando',
  })
  report('clic', cardKind, delay)
  if (choice === 'primary') returnToWalletHome()
  return choice === 'secondary'
}

/** A card could be neither blocked nor unblocked. */
export async function showCardStateProblem(cardKind: string): Promise<void> {
  report('ver', cardKind, failure)
  const choice = await showConfirm({
    topControl: <Picture name="lib/assets/phone_warning.png" width={72} height={72} />,
    title: 'Tenemos un problema',
    message: 'Inténtalo más tarde o llámanos para ayudarte con esto',
    primaryLabel: 'Llamar',
    secondaryLabel: 'Intentar más tarde',
  })
  report('clic', cardKind, failure)
  if (choice === 'primary') await callSupport()
  else returnToWalletHome()
}
