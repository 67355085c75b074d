import {showMessage} from '../dialogs'

/** For browsers, whose settings the app cannot open. */
export const explainLocationPermission = () =>
  showMessage({
    message: 'Permite el uso de tu ubicación para este sitio en la configuración de tu navegador.',
    primaryLabel: 'Entendido',
  })
