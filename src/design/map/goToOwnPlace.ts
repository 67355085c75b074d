/*
 * Moves the map to the user and explains what is missing if that fails. With permission but no
 * current position, a toast stays until one arrives; without permission, a dialog leads to the
 * settings.
 */
import {when} from 'mobx'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {log} from '@/platform/log'
import {showMessage} from '../dialogs'
import {OrvelToastController} from '../toast'
import {explainLocationPermission} from './explainLocationPermission'
import type {UserLocation} from './UserLocation'

/**
 * Handles "Ir a mi ubicación". After a permanent refusal the system shows no prompt, so the user is sent to the
 * settings.
 */
export async function goToOwnPlace(place: UserLocation): Promise<void> {
  if (await place.locate()) return place.locationStatus === 'found' ? undefined : tellUntilFound(place)
  await showMessage({
    title: 'Configura los permisos de ubicación para Orvel',
    message: 'Para encontrar estaciones cercanas, habilita el acceso a tu ubicación “Siempre” o “Al usar la app”.',
    primaryLabel: 'Ir a configuración',
    onPrimary: openSettings,
    secondaryLabel: 'No, gracias',
  })
}

function tellUntilFound(place: UserLocation) {
  OrvelToastController.show('Aún no encontramos tu ubicación.', 'info')
  // Keeps this toast for comparison, so a message that has replaced it meanwhile is not hidden
  // when the position arrives.
  const {state: toast, hide} = OrvelToastController
  when(
    () => place.locationStatus === 'found',
    () => OrvelToastController.state === toast && hide(),
  )
}

async function openSettings() {
  try {
    const isOpen = await openAppSettings()
    log.debug(`Abrir configuración de la aplicación: ${isOpen}`)
    // Awaited inside the `try`, so a failure of this dialog is logged too and does not reach the
    // button's handler.
    if (!isOpen) await explainLocationPermission()
  } catch (error) {
    log.error('Error al abrir la configuración de la aplicación: ', error)
  }
}
