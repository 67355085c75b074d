import {showAlert} from '@/design/dialogs'

/** Tells the user that the result of an operation is not known yet. */
export const tellItTakesLong = () =>
  showAlert({
    // No error icon: the operation may still succeed.
    kind: 'info',
    title: 'Error al consultar la transacción',
    message: 'La operación está tomando más tiempo del esperado. Vuelva a revisar en 5 minutos',
    primaryLabel: 'Aceptar',
  })
