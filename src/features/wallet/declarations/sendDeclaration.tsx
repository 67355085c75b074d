import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {tellUnmade} from '@/network/change'
import {requestPinIfExpired} from '@/features/pin'
import {showFileUpload} from './FileUploadOverlay'
import {returnToWalletHome} from '../WalletStore'
import {declarationForm} from './DeclarationForm'
import {logDeclarationView} from './declarationEvents'
import {submitDeclaration, uploadDocuments} from './declarationsApi'

/** Uploads the documents and sends the declaration. After a failure the form keeps its data. */
export async function sendDeclaration(): Promise<void> {
  const {declaration: form, origin, files} = declarationForm()
  if (!form) return
  if ((await requestPinIfExpired()).pinStatus !== 'valid') return
  const page = showFileUpload()
  const leaving = new AbortController()
  const left = page.answered.then(() => {
    leaving.abort()
    return 'left' as const
  })
  const tokens = await Promise.race([uploadDocuments(form, files, leaving.signal), left])
  if (tokens === 'left') return
  page.close()
  const answer = await submitDeclaration({form, origin, fileCount: files.length, tokens})
  if (answer.kind !== 'answer') {
    return tellUnmade(answer, {
      title: 'Error en los datos',
      message: 'Intenta nuevamente',
      button: 'Salir',
      whether: 'tu declaración llegó',
      next: 'Tus documentos siguen aquí: toca “Confirmar” otra vez.',
    })
  }
  declarationForm().dropFiles()
  logDeclarationView('documents')
  await ask(
    close => (
      <PicturePage
        stays
        picture="wallet_opay_charge_success.svg"
        title="Terminaste tu declaración de origen de fondos"
        text="Te contactaremos en caso de necesitar más información"
        bottom={<OrvelButton label="Ir a inicio" wide onPressed={() => close()} />}
      />
    ),
    'page',
  ).answered
  returnToWalletHome()
}
