import {showAlert} from '@/design/dialogs'

/** Nobody knows yet how it has ended: it may still be carried out. */
export const tellItTakesLong = () =>
  showAlert({
    // It may go well yet: no red cross.
    kind: 'info',
    title: 'Error al consultar la transacción',
    message: 'La operación está tomando más tiempo del esperado. Vuelva a revisar en 5 minutos',
    primaryLabel: 'Aceptar',
  })
