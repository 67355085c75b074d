/*
 * Confirms that the account is now linked to a browser, and names that browser in the text.
 */
import {PicturePage} from '@/design/PicturePage'

export function AccountLinkedScreen({browserName}: {browserName: string}) {
  return (
    <PicturePage
      picture="account_linked_successfully.svg"
      pictureSize={230}
      title={'¡Tu cuenta fue vinculada con\néxito!'}
      text={`Ahora ya puedes usar tu perfil Orvel en ${browserName}`}
    />
  )
}
