import {showAlert} from '../../design/dialogs'

export const showProblem = () =>
  showAlert({
    kind: 'error',
    message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.',
    primaryLabel: 'Aceptar',
  })
