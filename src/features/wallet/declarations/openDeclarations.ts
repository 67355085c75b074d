import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {tellFailure} from '@/network/change'
import {getSavedPinOrRequest} from '@/features/pin'
import {leaveIfClosed} from '../changeWallet'
import {logButton} from '../walletEvents'
import {declarationForm} from './DeclarationForm'
import {listDeclarations} from './declarationsApi'
import {logDeclarationView} from './declarationEvents'

/** Shows what the person still has to declare. */
export async function openDeclarations(): Promise<void> {
  logDeclarationView('list')
  logButton('oPayGen_declaracionesPendientes')
  if ((await getSavedPinOrRequest()).pinStatus !== 'valid') return
  const fetched = await fetchOnPage(listDeclarations)
  if (!fetched) return
  const due = await leaveIfClosed(fetched.answer)
  if (due.kind !== 'answer') return tellFailure(due, {...failure, button: 'Salir'})
  declarationForm().show(due.data)
  openRoute('/orvelpay/declaraciones')
}

export const failure = {title: 'Error en los datos', message: 'Intenta nuevamente'}
