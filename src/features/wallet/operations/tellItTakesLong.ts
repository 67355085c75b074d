import {showAlert} from '../../../design/dialogs'

/** Nobody knows yet how it has ended: it may still be carried out. */
export const tellItTakesLong = () =>
  showAlert({
    kind: 'error',
    title: 'Error al consultar la transacción',
    message: 'La operación está tomando más tiempo del esperado. Vuelva a revisar en 5 minutos',
    primaryLabel: 'Aceptar',
  })

/** The person has asked for the same again before anybody knew how the first had ended. */
export const tellEarlierOneIsDone = () =>
  showAlert({
    kind: 'success',
    title: 'Tu operación ya se realizó',
    message: 'La que estaba en curso terminó bien, así que no hicimos otra. Puedes verla en tus movimientos.',
    primaryLabel: 'Aceptar',
  })
