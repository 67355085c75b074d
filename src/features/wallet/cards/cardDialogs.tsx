/*
 * Shows the modal messages of a card: data that can't be loaded, a wallet that isn't activated, a
 * slow block and a failed change of state. Plain failures go through `tellFailure` and only
 * inform. The other two ask with `showConfirm`, log one event before the dialog opens and one for
 * the chosen button, and act on the choice after that. When there is no choice, no click is logged
 * and the user stays where they are.
 */
import {showConfirm} from '@/design/dialogs'
import {DialogImage} from '@/design/overlays/dialogParts'
import {notMade, tellFailure, type Unmade} from '@/network/change'
import {callSupport} from '@/network/support'
import {firebaseGenericTag} from '@/platform/analytics'
import {returnToWalletHome} from '../WalletStore'
import {funnelOf} from './cardEvents'
import type {Card} from './cardRecords'

const unavailable = 'Los datos de tu tarjeta no están disponibles ahora. Por favor inténtalo más tarde.'

/**
 * Takes the title first, so that each dialog built from it needs nothing but the failed answer.
 */
const tellProblem = (title: string) => (answer: Unmade) =>
  tellFailure(answer, {title, message: unavailable, button: 'Aceptar'})

export const showCardDataUnavailableDialog = tellProblem('No pudimos obtener los datos')
/** Tells the user why a card's page can't be opened. */
export const showCardErrorDialog = tellProblem('Orvel Pay')

/**
 * No request has failed here: a copy of `notMade` with its own message lets the same dialog be
 * reused.
 */
export const showNoWallet = () => showCardDataUnavailableDialog({...notMade, message: 'No tienes Orvel Pay activado.'})

/**
 * Card and reason are bound once, so that both events of a dialog agree on them. The replacement
 * affects one button of physical cards: "oPayTarFis_modalError_boton_llamar" is sent as
 * "oPayTarfis_modalError_boton_llamar". Digital cards and other names pass unchanged.
 */
const reporter = (card: Card, error_razon: string) => (event: 'ver' | 'clic', name: string) =>
  firebaseGenericTag(`modal_error_${event}`, {
    error_razon,
    funnel_nombre: funnelOf(card),
    // Analytics expect the name of this button in lower case.
    componenteUi_nombre: `${funnelOf(card)}_modalError_${name}`.replace(
      'Fis_modalError_boton_llamar',
      'fis_modalError_boton_llamar',
    ),
    id: event === 'ver' ? 21 : 24,
  })

/** Tells the user that blocking takes long. Returns `true` when they want to go on waiting. */
export async function showCardBlockingDelay(card: Card): Promise<boolean> {
  const report = reporter(card, 'conexion_timeout')
  report('ver', 'timeoutBloqueo')
  const choice = await showConfirm({
    topControl: <DialogImage asset="lib/assets/time_quarter.png" />,
    title: 'Tardaremos más de lo esperado',
    message: 'Te recomendamos salir y te avisaremos  cuando el bloqueo de tu tarjeta esté listo 👌🏻',
    primaryLabel: 'Salir',
    secondaryLabel: 'Seguir esperando',
  })
  if (choice) report('clic', choice === 'primary' ? 'boton_salir' : 'boton_esperar')
  if (choice === 'primary') returnToWalletHome()
  // Without a choice this is `false` too, as after "Salir", but the user has not been taken to the
  // wallet's home.
  return choice === 'secondary'
}

/** Tells the user that the card could not be blocked or unblocked. */
export async function showCardStateProblem(card: Card): Promise<void> {
  const report = reporter(card, 'servicioTercero_fallaConexion')
  report('ver', 'servicioTerceroFallaConexion')
  const choice = await showConfirm({
    topControl: <DialogImage asset="lib/assets/phone_warning.png" />,
    title: 'Tenemos un problema',
    message: 'Inténtalo más tarde o llámanos para ayudarte con esto',
    primaryLabel: 'Llamar',
    secondaryLabel: 'Intentar más tarde',
  })
  if (choice) report('clic', choice === 'primary' ? 'boton_llamar' : 'boton_intentarMasTarde')
  // Calling support leaves the user on the page, and the promise settles only after `callSupport`.
  // Only the other button leads home.
  if (choice === 'primary') await callSupport()
  else if (choice) returnToWalletHome()
}
