import {showMessage} from '../../design/dialogs'

export const showProblem = () =>
  showMessage({
    message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.',
    primaryLabel: 'Aceptar',
  })
