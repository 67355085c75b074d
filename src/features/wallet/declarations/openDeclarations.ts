import {openRoute} from '@/design/navigation'
import {getSavedPinOrRequest} from '@/features/pin'
import {logButton} from '../walletEvents'
import {logDeclarationView} from './declarationEvents'

/** Shows what the person still has to declare. */
export async function openDeclarations(): Promise<void> {
  logDeclarationView('list')
  logButton('oPayGen_declaracionesPendientes')
  if ((await getSavedPinOrRequest()).pinStatus === 'valid') openRoute('/orvelpay/declaraciones')
}
