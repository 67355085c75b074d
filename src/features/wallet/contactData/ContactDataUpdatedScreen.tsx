import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {returnToWalletHome} from '../WalletStore'

export function ContactDataUpdatedScreen() {
  return (
    <PicturePage
      picture="state_success.svg"
      title="¡Listo! Tus datos fueron actualizados"
      onBack={returnToWalletHome}
      bottom={<OrvelButton label="Ir al inicio" wide onPressed={returnToWalletHome} />}
    />
  )
}
