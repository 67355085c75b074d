import {showAlert} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {getSavedPinOrRequest} from '../../pin'
import {logButton} from '../walletEvents'
import {declarationForm} from './DeclarationForm'
import {listDeclarations} from './declarationsApi'
import {logDeclarationView} from './declarationEvents'

/** Shows what the person still has to declare. */
export async function openDeclarations(): Promise<void> {
  logDeclarationView('list')
  logButton('oPayGen_declaracionesPendientes')
  if ((await getSavedPinOrRequest()).pinStatus !== 'valid') return
  const due = await listDeclarations()
  if (!due) return tellFailure()
  declarationForm().show(due)
  openRoute('/orvelpay/declaraciones')
}

export async function tellFailure(): Promise<void> {
  await showAlert({
    kind: 'error',
    title: 'Error en los datos',
    message: 'Intenta nuevamente',
    primaryLabel: 'Salir',
  })
}
