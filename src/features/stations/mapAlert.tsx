import {showMessage} from '@/design/dialogs'
import {DialogImage} from '@/design/overlays/dialogParts'

/** Error dialog in the style of the map. */
export const showMapUnavailableAlert = (
  title = 'Tuvimos un problema',
  message = 'No es posible ingresar al mapa. \nPor favor inténtalo más tarde.',
) =>
  showMessage({
    image: <DialogImage asset="close_alert_circle.svg" />,
    title,
    message,
    primaryLabel: 'Entendido',
  })
