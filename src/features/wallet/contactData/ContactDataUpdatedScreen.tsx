import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {returnToWalletHome} from '../WalletStore'

export function ContactDataUpdatedScreen() {
  return (
    <PicturePage
      picture="state_success.svg"
      pictureSize={96}
      title="¡Listo! Tus datos fueron actualizados"
      text=""
      onBack={returnToWalletHome}
      bottom={<OrvelButton label="Ir al inicio" wide onPressed={returnToWalletHome} />}
    />
  )
}
