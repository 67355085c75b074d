import {showMessage} from '../../design/dialogs'
import {log} from '../../platform/log'
import {openAppSettings} from '../../platform/phone/systemSettings'

/** A phone that was told no for good asks nobody again: only its settings help. */
export const askForLocationInSettings = () =>
  showMessage({
    title: 'Configura los permisos de ubicación para Orvel',
    message: 'Para encontrar estaciones cercanas, habilita el acceso a tu ubicación “Siempre” o “Al usar la app”.',
    primaryLabel: 'Ir a configuración',
    onPrimary: () =>
      openAppSettings().then(
        isOpen => log.debug(`Abrir configuración de la aplicación: ${isOpen}`),
        error => log.error('Error al abrir la configuración de la aplicación: ', error),
      ),
    secondaryLabel: 'No, gracias',
  })
