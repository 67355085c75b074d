import {OrvelToastController} from '../../../design/toast'

/** Nobody pays more than they have seen. */
export const tellTotalChanged = () =>
  OrvelToastController.show('El total de tu compra cambió. Revísalo antes de pagar.', 'warning')
