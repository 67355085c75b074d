import {showMessage} from '../dialogs'

/** For browsers: they have no settings that the app could open. */
export const explainLocationPermission = () =>
  showMessage({
    message: 'Permite el uso de tu ubicación para este sitio en los ajustes de tu navegador.',
    primaryLabel: 'Entendido',
  })
