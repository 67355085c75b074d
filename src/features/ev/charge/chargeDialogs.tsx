import {showAlert, showMessage} from '@/design/dialogs'
import {Picture} from '@/design/Picture'
import {tellUnknown} from '@/network/change'

/** Why a charge did not begin. `undetermined`: it is unknown whether it did. */
export type StartFailure = 'refused' | 'failed' | 'timedOut' | 'undetermined'

/** `words` is what the back end says. */
export function tellStartFailed(reason: StartFailure, words = '') {
  if (reason === 'undetermined') {
    return tellUnknown(
      {kind: 'lost', message: words},
      {
        whether: 'tu auto comenzó a cargar',
        next: 'Revísalo en el cargador, o escanea su código otra vez.',
      },
    )
  }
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
      : {
          kind: 'error',
          title: 'Ha ocurrido un error',
          message: 'Tu auto no comenzó a cargar. Revisa el cable de carga e inténtalo otra vez.',
          primaryLabel: 'Entendido',
        },
  )
}

export const showNotCompleted = () =>
  showAlert({
    kind: 'error',
    title: 'Oops, algo salió mal',
    message: 'No pudimos completar la carga de\nvehículo, pero no te preocupes,\n ¡no realizaremos ningún\ncobro!',
    primaryLabel: 'Entendido',
  })

/** Shown when the state of the last charge is unknown, so that no new one can begin. */
export const tellLastChargeUnknown = (message?: string) =>
  showAlert({kind: 'error', title: 'Tuvimos un problema', message, primaryLabel: 'Aceptar'})
