import {showAlert} from '@/design/dialogs'

/** The message for a failure without a reason from the back end. */
export const problem = {
  title: '',
  message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.',
  button: 'Aceptar',
}

export const showProblem = (reason = '') =>
  showAlert({kind: 'error', message: reason || problem.message, primaryLabel: problem.button})
