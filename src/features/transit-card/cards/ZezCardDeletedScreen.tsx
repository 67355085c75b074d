import {OrvelButton} from '@/design/OrvelButton'
import {kitDeepBlue, paleGround} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {returnToZezHome} from '../TransitCardStore'

export function ZezCardDeletedScreen() {
  return (
    <PicturePage
      picture="lib/assets/square_success.png"
      title="Tarjeta eliminada correctamente"
      titleSize={20}
      titleColor={kitDeepBlue}
      fill={paleGround}
      onBack={returnToZezHome}
      bottom={<OrvelButton label="Ir al inicio" wide onPressed={returnToZezHome} />}
    />
  )
}
