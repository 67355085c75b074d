import {showAlert, showMessage} from '@/design/dialogs'
import {Picture} from '@/design/Picture'

/** Why a charge did not begin; a refusal may bring words of its own. */
export function tellStartFailed(reason: 'refused' | 'failed' | 'timedOut', words = '') {
  if (reason === 'timedOut') {
    return showMessage({
      image: <Picture name="timeout_box.svg" width={96} height={72} />,
      title: 'Timeout!',
      message: 'El tiempo de espera para la validación finalizó',
      primaryLabel: 'Entendido',
    })
  }
  return showAlert(
    reason === 'refused'
      ? {
          kind: 'error',
          title: '¡Oh no!',
          message: words || 'No podemos iniciar la carga, por favor inténtalo nuevamente.',
          primaryLabel: 'Entendido',
        }
      : {kind: 'error', title: 'Ha ocurrido un error', primaryLabel: 'Entendido'},
  )
}

export const showNotCompleted = () =>
  showAlert({
    kind: 'error',
    title: 'Oops, algo salió mal',
    message: 'No pudimos completar la carga de\nvehículo, pero no te preocupes,\n ¡no realizaremos ningún\ncobro!',
    primaryLabel: 'Entendido',
  })

/** Nobody can say what has become of the last charge, so none can begin. */
export const tellTrouble = (message?: string) =>
  showAlert({kind: 'error', title: 'Tuvimos un problema', message, primaryLabel: 'Aceptar'})
