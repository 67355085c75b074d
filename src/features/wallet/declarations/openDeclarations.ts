import {openRoute} from '@/design/navigation'
import {getSavedPinOrRequest} from '@/features/pin'
import {logButton} from '../walletEvents'
import {logDeclarationView} from './declarationEvents'

/** Opens the declarations that the user still has to send. */
export async function openDeclarations(): Promise<void> {
  logDeclarationView('list')
  logButton('oPayGen_declaracionesPendientes')
  if ((await getSavedPinOrRequest()).pinStatus === 'valid') openRoute('/orvelpay/declaraciones')
}
